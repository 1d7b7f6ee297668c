#pragma once
#include <string>

namespace engine {
struct HttpAnswer;
}

// A request for a file has ended.
namespace QuillbayTemplate::ArrivedFile {

// Why the file is not there, or not what was asked for; empty when it is fine.
std::string ProblemWith(const engine::HttpAnswer& answer, const std::string& file);

}

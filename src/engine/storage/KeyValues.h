#pragma once
#include <string>
#include <string_view>

// A few texts that survive a restart of the app, and a crash at any moment.
namespace engine::KeyValues {

std::string Get(std::string_view key); // empty when missing
bool Set(std::string_view key, std::string_view value); // the key must be whole UTF-8

}

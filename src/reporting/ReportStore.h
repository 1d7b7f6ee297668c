#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

using namespace engine;

// A report as it goes out, whatever is played by then.
struct KeptReport : Record {
    HAS_FIELDS
    std::string method, url, body;
    int64_t refusedAt = 0; // when its server did so for the first time, while it took others
};

// What no server has taken yet lies in the app's own folder, enciphered with a key that the device has made. Each
// server has a folder there, and each report a file in it, whose name says when it was made.
namespace ReportStore {

List<std::string> Folders();
std::string FolderFor(const std::string& url);

std::string Keep(const KeptReport& report); // its file; empty, after a log line, when it cannot be written
Shared<KeptReport> Read(const std::string& file); // null when it cannot be read now; what is damaged is dropped

void Drop(const std::string& file, std::string_view why); // with a log line
// What its server refuses while it takes others goes when that has lasted for thirty days. How old it is doesn't
// matter: the device may have been off over the holidays, or its clock wrong.
bool DropIfRefusedForLong(const std::string& file, KeptReport report);

}

}

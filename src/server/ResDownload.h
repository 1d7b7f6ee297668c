#pragma once
#include "engine/core/Task.h"
#include "server/ResConfig.h"

// Each fetches one file and puts what came into its record; false when that failed, and then the record says why.
namespace QuillbayTemplate {

using QuillbayConstant::HttpVerb;

// For lessons that are fetched question by question: packages, archives and JSON files go to the folders of their kind.
namespace ResDownload {

Task<bool> Download(Shared<ResConfig> s, HttpVerb method);
// By the start of a file's name; empty when it belongs nowhere.
std::string GetBundleDirPath(const std::string& fileName);

}

// For homework: everything stays in the record.
namespace HomeWorkResDownload {

Task<bool> Download(Shared<ResConfig> s, HttpVerb method);
inline Task<bool> WebGLBundleDownload(Shared<ResConfig> s) { return Download(std::move(s), HttpVerb::kHttpVerbGET); }
bool ReadConfig(ResConfig& s); // its text, out of what a server puts around it

}

}

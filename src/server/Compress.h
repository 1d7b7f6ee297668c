#pragma once
#include "engine/core/Text.h"

// Packages may come compressed, under their own name and ".7z".
namespace QuillbayTemplate::Compress {

inline bool IsCompressFile(const std::string& name) { return name.find(".7z") != name.npos; }
inline std::string GetDefaultFileName(const std::string& name) { return engine::Replace(name, ".7z", ""); }
inline std::string GetCompressFileName(const std::string& name) { return name + ".7z"; }

}

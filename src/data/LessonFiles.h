#pragma once
#include "engine/core/Callback.h"

namespace engine {
struct Pixels;
}
namespace QuillbayTemplate {
struct DataWriteFollow;
}

// What lesson data needs of the files around it. The resource manager and the downloads answer here while they are
// there; without them nothing is found.
namespace QuillbayTemplate::LessonFiles {

inline engine::Callback<std::string(const std::string& name)> LoadConfig; // a text by its name; empty when missing
inline engine::Callback<std::string()> SceneFolder; // of the unpacked scenes
inline engine::Callback<std::string()> StreamFolder; // of the files that are fetched one by one
// The picture of a character to trace, from its SVG text.
inline engine::Callback<engine::Pixels(const std::string& name, const std::string& svg, const DataWriteFollow& data)>
    DrawStrokes;

}

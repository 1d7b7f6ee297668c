#pragma once
#include "engine/core/Text.h"
#include "engine/storage/Files.h"

// Where streamed lessons lie on the device. Each ends with a slash.
namespace QuillbayTemplate::WebGLBundleConstant {

using namespace engine;

inline constexpr const char *TemplateName = "Template", *SceneName = "Scene", *LessonName = "Lesson",
                            *StreamAssets = "StreamAssets";
inline constexpr const char* DownLoadScenePath = "Assets/QuillbayFoundation/Function/"; // a folder for each template

inline std::string Folder(const char* name) { return Format("{0}/AssetBundle/{1}/", Folders::Data(), name); }

inline std::string UnZipTemplateBundlePath() { return Folder(TemplateName); } // a folder for each kind of question
inline std::string UnZipSceneNameBundlePath() { return Folder(SceneName); } // one for each scene
inline std::string StreamResPath() { return Folder(StreamAssets); } // single pictures, sounds and strokes
inline std::string LessonPath() { return Format("{0}/{1}/", Folders::Cache(), LessonName); }
}

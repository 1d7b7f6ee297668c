#pragma once
#include "launch/AppParams.h"

namespace QuillbayTemplate {

class LessonData;
struct SingleResBaseData;

// Where downloaded lessons lie: COURSE TYPE/APP/LESSON below one folder, each with its list of files.
namespace ABUtils {

std::string RootPath();
std::string BusinessRoot(); // "homework/" for a homework

std::string LessonPath(CourseType courseType, int appid, const std::string& courseName);
// Without a name and an app it is the lesson that is played.
std::string LocalLessonPath(const std::string& courseName = {}, int appid = -1);
std::string LocalLessonTempPath(const std::string& courseName); // while it is being downloaded
std::string LocalResourceConfigPath(const std::string& course, const std::string& resConfigName);
bool HasDownloaded(const std::string& course);
List<std::string> GetCurBusAllDir(int appid, const std::string& courseName); // of that lesson, of whatever type

// What the server said of a file; null when it said nothing.
Shared<SingleResBaseData> GetAsesetServerData(const LessonData& lessonData, const std::string& assetName);

}

}

#pragma once
#include "engine/core/List.h"
#include "launch/AppParams.h"

namespace QuillbayTemplate {

struct BuildResConfigData;

// How a resource's path names its package: the asset "star" of "Sprites/Common/star" lies in "sprites-common". Some
// screens, which open before any lesson is there, have packages of their own.
namespace BundleSpecialRule {
bool FpAsset(const std::string& path);
}

namespace BundleUtils {

std::string ResPathCoverToBundleName(const std::string& resPath); // empty for a path without folder
std::string ResPathCoverToAssetName(const std::string& resPath);

// ---- What came with the player

bool CanLoadFromStreamingAssets(const std::string& name);
std::string GetStreamBundlePath(const std::string& abName);
std::string ReadFileFromStreamAsset(const std::string& fileName); // empty, after a log line, when it is missing
std::string ReadFileFromStreamAssetBundle(const std::string& fileName); // one that lies beside the packages
std::string ReadFileFromStreamAssetByPath(const std::string& path);

// ---- What was downloaded

bool HasDownLoadErrFile(const std::string& directory); // one that never came whole
int LocalAssetCount(const std::string& directory);
std::string ReadLocalResourceText(const std::string& localResConfigPath);
Shared<BuildResConfigData> ReadLocalResourceConfigData(const std::string& localResConfigPath);
bool CheckResourceConfig( // is the lesson complete, and of this version
    const std::string& lessonDir, const std::string& localResConfigPath, const std::string& sdkVersion);

// Puts a finished download into its place; the list of its files comes last, so half of it never counts as whole. What
// could not be moved stays where it was.
bool MoveTempToNormal(const std::string& fromPath, const std::string& toPath);

List<std::string> GetAllNoDirsFolderInfo(const std::string& path); // the folders below it that hold nothing but files
// Of another lesson, so it may go when the disk is full; empty when there is none.
std::string GetNoCurrentLessonAssetDir(int appid, const std::string& lesson, CourseType courseType);

}

}

#pragma once
#include "server/ConfigFiles.h"

namespace QuillbayTemplate {

// The offline speech tool that lies on the device.
struct SpeechRecConfigData : LocalConfigBaseData {
    HAS_FIELDS
    std::string fileName; // what is handed to the speech service
    int langType = 0;
};

// The speech tool has a folder for each language of lessons. These are the places for the lesson that is played.
namespace SpeechRecoUtils {

inline constexpr const char *ConfigName = "xs_config.json", *XsSdkFileName = "XsSdk.zip";

inline const std::string& RootPath() { return Folders::Data(); }
std::string ChisRootDirName();
std::string FilePath(const std::string& fileName);
std::string LocalStorePath();
std::string ConfigLocalPath();
std::string LocalTempRootPath(); // while it is being downloaded
std::string StreamXsSdkPath(); // the one that ships with the player
std::string PersistentXsSdkPath(); // that, until it is unpacked

void DelTemp();
void DelLocal();

Shared<SpeechRecConfigData> ReadConfig(); // null when there is no tool
std::string SpeechSDKPath(); // empty then, too, and when its file is gone

}

}

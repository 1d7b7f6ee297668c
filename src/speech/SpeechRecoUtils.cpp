#include "speech/SpeechRecoUtils.h"

#include "launch/LessonData.h"
#include "server/StreamAssets.h"

namespace QuillbayTemplate {

FIELDS(SpeechRecConfigData, LocalConfigBaseData, fileName, langType)

namespace SpeechRecoUtils {

std::string ChisRootDirName() { return "XsSdk/" + ToText(LessonData::instance().BusinessLanguage); }
std::string LocalStorePath() { return Files::Join(RootPath(), ChisRootDirName()) + "/"; }
std::string FilePath(const std::string& fileName) { return LocalStorePath() + fileName; }
std::string ConfigLocalPath() { return FilePath(ConfigName); }
std::string LocalTempRootPath() { return FilePath(LessonConst::Temp_Name); }
std::string StreamXsSdkPath() { return StreamAssetPathUtils::STREAMING_TOOLS_PATH() + XsSdkFileName; }
std::string PersistentXsSdkPath() { return Files::Join(RootPath(), XsSdkFileName); }

void DelTemp() { Files::Delete(LocalTempRootPath()); }
void DelLocal() { Files::Delete(LocalStorePath()); }

Shared<SpeechRecConfigData> ReadConfig() { return QuillTool::ReadConfig<SpeechRecConfigData>(ConfigLocalPath()); }

std::string SpeechSDKPath()
{
    const Shared<SpeechRecConfigData> tool = ReadConfig();
    const std::string file = tool && IsPlainPath(tool->fileName) ? FilePath(tool->fileName) : "";
    return Files::Exists(file) ? file : "";
}

}

}

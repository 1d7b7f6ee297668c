#include "server/ResConfig.h"

#include "engine/net/Address.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

FIELDS(DownloadConfig, Record, ConfigUrl)
FIELDS(DownloadParams, Record, questionIds, platformType, sdkVersion, preTempId, classId, userId, courseType)

DownloadConfig::DownloadConfig()
{
    switch (Launch().courseType) {
    case CourseType::ClassIn:
        QuillDebug::Log("GetBaseUrl==========CourseType.ClassIn");
        ConfigUrl = ServerUrlManager::QuestionDataUrl();
        break;
    case CourseType::Preview:
        QuillDebug::Log("GetBaseUrl==========CourseType.Preview");
        ConfigUrl = ServerUrlManager::EnvPreviewQuestionUrl() + "/preview/card/detail/batch";
        break;
    default:
        ConfigUrl = "/preview/card/detail/batch"; // no server has any
    }
}

DownloadParams::DownloadParams()
    : questionIds { Launch().questionNum }, sdkVersion(Launch().appVersion), courseType(int(Launch().courseType))
{
    if (const std::string& key = LessonData::instance().PlayerInfo.RedisKey; !key.empty())
        preTempId = key;
}

DownloadParams::DownloadParams(
    int qId, int pType, std::string sdkv, std::string preId, std::string classId, std::string userId)
    : questionIds { qId }, platformType(pType), sdkVersion(std::move(sdkv)), classId(std::move(classId)),
      userId(std::move(userId)), courseType(int(Launch().courseType))
{
    if (!preId.empty())
        preTempId = std::move(preId);
}

ResConfig::ResConfig(const std::string& fullFileName, const std::string& url, const std::string& lessonNum)
    : ResourceType(QuillbayTemplate::ResType::Res), LessonNum(lessonNum),
      FileName(Files::Stem(FileNameOf(fullFileName))), FullFileName(fullFileName), Url(url),
      ResType(FileType::Assetbundle), FileExtension(Files::Extension(FileNameOf(fullFileName)))
{
    static const std::pair<const char*, FileType> endings[] = {
        { ".mp3", FileType::AudioClip },
        { ".png", FileType::Sprite },
        { ".svg", FileType::SvgFile },
        { ".zip", FileType::zip },
        { ".txt", FileType::ConfigFile },
        { ".json", FileType::json },
    };
    for (const auto& [ending, type] : endings) {
        if (FileExtension == ending)
            ResType = type;
    }
    if (ResType == FileType::ConfigFile)
        FileName = fullFileName;
    if (ResType == FileType::ConfigFile || ResType == FileType::json)
        ResourceType = QuillbayTemplate::ResType::Config;
    if (ResType == FileType::json && fullFileName.find("ChineseWordJson") != std::string::npos) {
        ResType = FileType::svgJson; // the strokes of a character
        FileExtension = ".txt";
    }
}

ResConfig::ResConfig(const std::string& fullFileName, const DownloadConfig* config, const std::string& lessonNum)
    : ResConfig(fullFileName, fullFileName, lessonNum)
{
    if (ResType == FileType::ConfigFile) {
        Url = config ? config->ConfigUrl : "";
        QuillDebug::Log("Url=" + Url);
    }
    if (ResType == FileType::svgJson) { // strokes are a homework's
        ResType = FileType::json;
        FileExtension = ".json";
    }
}

}

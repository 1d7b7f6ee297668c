#pragma once
#include "engine/core/Object.h"
#include "foundation/Constants.h"

namespace engine {
class AudioClip;
class Sprite;
class Texture;
}

namespace QuillbayTemplate {

// Where the data of single questions is asked for.
struct DownloadConfig : Record {
    HAS_FIELDS
    std::string ConfigUrl;

    DownloadConfig(); // of this launch
};

// What the question is asked for with.
struct DownloadParams : Record {
    HAS_FIELDS
    List<int> questionIds;
    int platformType = 1;
    std::string sdkVersion;
    std::optional<std::string> preTempId, classId, userId;
    int courseType = 0;

    DownloadParams(); // of this launch
    DownloadParams(int qId, int pType, std::string sdkv, std::string preId, std::string classId, std::string userId);
};

NAMED_ENUM(ResType, Config, Res)

// A file to download, and what came of it.
struct ResConfig {
    using FileType = QuillbayConstant::DownloadFileType;

    QuillbayTemplate::ResType ResourceType {};
    std::string LessonNum;
    std::string FileName; // without folder and ending, but for configurations
    std::string FullFileName;
    std::string Url;
    FileType ResType {};
    std::string FileExtension; // with its dot
    JsonText DownloadParams; // posted when the file is asked for with a question
    int64_t SceneId = 0, QuestionId = 0;
    std::string sourceId, sourceVersion;

    int DownloadState = 0; // 1: done
    std::string downloadinfo; // what went wrong
    Bytes FileBytes;
    std::string FileContent;
    Own<Texture> texture;
    Own<Sprite> Sp;
    Own<AudioClip> Ac;

    ResConfig() = default;
    // The name's ending says what it is.
    ResConfig(const std::string& fullFileName, const std::string& url, const std::string& lessonNum);
    // The name is the address, but for configurations.
    ResConfig(const std::string& fullFileName, const DownloadConfig* config, const std::string& lessonNum);
};

}

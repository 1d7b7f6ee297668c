#pragma once
#include "data/LessonConfig.h"

// A preview lesson as a list of words, played with flash cards.
namespace QuillbayTemplate {

struct DataRemotePreview : Record {
    HAS_FIELDS
    int id = 0;
    int modeId = 1; // QuillbayConstant::PreviewDataMode
    int editionId = 0, levelId = 0, appId = 0, courseType = 0, unitNo = 0, lessonNo = 0, status = 0;

    // Null for a mode that nobody knows.
    static Shared<DataRemotePreview> GetDataRemotePreview(std::string_view json);

    // Of what such a text describes: the lesson, and its files. None for a mode that nobody knows.
    static Shared<QuillAIContainer> CreateLessonData(std::string_view json, const std::string& gameJsonPath);
    static Map<std::string, std::string> GetResourceFiles(std::string_view json);

    virtual Map<std::string, std::string> GetRemoteOptionResources() { return {}; } // addresses, by themselves
    // The games' settings lie in files of that folder, else with the packaged configurations.
    Shared<QuillAIContainer> CreateLessonJson(const std::string& gameJsonPath);
    virtual List<Shared<QuillAIBase>> CreateAIBaseList(const std::string&) { return {}; }
};

struct DataRemoteOption : Record {
    HAS_FIELDS
    int id = 0;
    std::string contentText; // the word
    std::string pronunciation, picName, audioName, audioUrl, picUrl;
};

struct DataPreviewFlashCard : DataRemotePreview {
    HAS_FIELDS
    List<Shared<DataRemoteOption>> options;
    int isOpenVoiceTest = 0, hasInteractive = 0;
    int preResNum = 0; // the settings' file name
    int hasStrengthen = 0; // 1: the second game follows
    int strengthenResNum = 0; // the file name of the second game's settings

    Map<std::string, std::string> GetRemoteOptionResources() override;
    List<Shared<QuillAIBase>> CreateAIBaseList(const std::string& gameJsonPath) override;
};

}

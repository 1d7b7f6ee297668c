#pragma once
#include "data/LessonConfig.h"
#include "data/RemoteLesson.h"
#include "server/ResConfig.h"

// The live classroom sends one question at a time, with its scene and its resources. It becomes a lesson of one entry.
namespace QuillbayTemplate {

// What a question of a live class needs, file by file: its archive, its own files, these pictures, and its font.
List<Shared<ResConfig>> ClassInFiles(const DataSimple& question, const List<std::string>& pictures);

struct DataClassInBase : DataClassIn {
    HAS_FIELDS
    using DataClassIn::DataClassIn;
    std::string MaskBg, BtnSelect, SuccessAudio, ErrorAudio, GuideImage, GuideMsgImage, PlayStartBtn;

    List<Shared<ResConfig>> GetNeedLoadRes() const
    {
        return ClassInFiles(*this, { PlayStartBtn, GuideImage, GuideMsgImage });
    }
};
SIMPLE_QUESTION(DataClassInRebotSort, DataClassInBase)

// An item of the description. Pictures and sounds are full addresses.
struct DataQuestion : DataSimple {
    struct Slot : Record {
        HAS_FIELDS
        std::string Option, AudioName, PicName;
    };

    HAS_FIELDS
    Numbered<Slot, 6> Slots;
    std::string tipsAudioUrl;
    int subjectType = 0; // the language of the item
    std::string questionPicUrl;
};

// A scene's packages and fonts, with what the server's own tables say of them.
struct SceneBundleResData : SceneBundleData {
    HAS_FIELDS
    int status = 0, remove = 0;
    std::string createTime, updateTime;
};
struct TemplateBundleResData : TemplateTypeBundleData {
    HAS_FIELDS
    int panelType = 0, status = 0, remove = 0;
    std::string createTime, updateTime;
};
struct FontResourcesData : HomeWorkFontData {
    HAS_FIELDS
    int status = 0, remove = 0;
    std::string createTime, updateTime;
};

struct DataRemote : Record {
    HAS_FIELDS
    std::string encodeParams;
    int editionId = 0, appId = 0, courseType = 0, unitNo = 0, lessonNo = 0;

    // Null outside the classroom, and for a description that cannot be used.
    static Shared<DataRemote> GetDataRemote(const Json& json, const Place& place);

    virtual QuillbayConstant::BusinessLanguage GetBusinessLanguage() const { return {}; }
    virtual int64_t GetQuestionId() const { return 0; }
    virtual Shared<ResSingleSceneData> GetSceneInfo() const;
    virtual Shared<QuillAIContainer> CreateLessonJson();
    virtual WorkEntries CreateAIBaseList() { return {}; }
    virtual Map<std::string, TempResData> GetRemoteOptionResources() { return {}; } // by address
};

struct DataRemoteTemplate : DataRemote {
    HAS_FIELDS
    int64_t questionId = 0;
    int questionType = 0;
    int templatetype = 0;
    int panelType = 0;
    int langType = 0;
    Shared<ResSingleSceneData> sceneInfo;
    List<Shared<SceneBundleResData>> sceneBundles;
    List<Shared<TemplateBundleResData>> templateTypeBundles;
    Map<std::string, Shared<FontResourcesData>> fontBundles; // by language
    List<Shared<DataQuestion>> data;

    QuillbayConstant::BusinessLanguage GetBusinessLanguage() const override
    {
        return QuillbayConstant::BusinessLanguage(langType);
    }
    int64_t GetQuestionId() const override { return questionId; }
    Shared<ResSingleSceneData> GetSceneInfo() const override { return sceneInfo; }
    WorkEntries CreateAIBaseList() override;
    Map<std::string, TempResData> GetRemoteOptionResources() override;

    virtual Shared<DataSimple> CreateDataSimple();
    std::string GetUiName() const;

    void AfterRead() override;
};

// A description of several questions.
struct DataRemoteQuestion : DataRemote {
    HAS_FIELDS
    Shared<SdkGameRunConfig> resourcesFrontConfig = std::make_shared<SdkGameRunConfig>();
    Shared<QuillbayTemplate::CPatchData> CPatchData;
    List<Shared<DataRemoteTemplate>> questionDataResources;

    WorkEntries CreateAIBaseList() override;
};

// The robot puts words into order.
struct DataRemoteRebotDragSort : DataRemoteTemplate {
    HAS_FIELDS
    Shared<RebotSceneInfo> sceneInfo;

    Shared<ResSingleSceneData> GetSceneInfo() const override { return sceneInfo; }
    Shared<QuillAIContainer> CreateLessonJson() override;
    Shared<DataSimple> CreateDataSimple() override;
    Map<std::string, TempResData> GetRemoteOptionResources() override;

    void AfterRead() override;
};

}

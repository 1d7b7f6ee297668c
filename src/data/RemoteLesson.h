#pragma once
#include "data/RemoteQuestion.h"
#include "data/SceneData.h"
#include "foundation/gearlib/Singleton.h"
#include "launch/RemoteConstants.h"

// The one document from the content server that describes a streamed lesson: its scenes, packages, fonts, settings and
// questions.
namespace QuillbayTemplate {

struct SceneBundleData : Record {
    HAS_FIELDS
    int64_t id = 0, sceneId = 0;
    int questionType = 0, templateType = 0, platformType = 0;
    std::string sdkVersion, sourceId, sourceVersion;
    std::string sourceName; // with "-ResourceConfig" and ".json" in it, it is a list of files and no package
    std::string sourceUrl, sourceReserveUrl;

    std::string ToString() const;
};

struct TemplateTypeBundleData : Record {
    HAS_FIELDS
    int64_t id = 0;
    int questionType = 0, templateType = 0, panel_type = 0, platformType = 0;
    std::string sdkVersion, sourceId, sourceVersion, sourceName, sourceUrl, sourceReserveUrl;

    std::string ToString() const;
};

struct HomeWorkFontData : Record {
    HAS_FIELDS
    int64_t id = 0;
    int subjectType = 0, platformType = 0, courseType = 0;
    std::string sourceId, sourceName, sourceUrl, sourceReserveUrl, sourceVersion;

    std::string ToString() const;
};

// A file that the start-up flow fetches.
struct ResDBaseData : Record {
    HAS_FIELDS
    std::string sourceId, fileName, sourceUrl, sourceReserveUrl;
    int64_t size = 0;
};
struct CPatchData : ResDBaseData {
    HAS_FIELDS
    bool hasPatch = false;
    std::string version;
};
struct SpeechRecData : ResDBaseData {
    HAS_FIELDS
};

// The document as the start-up flow keeps it.
struct HomeRemoteData : Record {
    HAS_FIELDS
    std::optional<int64_t> bizId;
    int appId = 0, platformType = 0;
    std::string appVersion;
    int64_t studentUserId = 0;
    int langType = 0;
    Shared<SdkGameRunConfig> resourcesFrontConfig = std::make_shared<SdkGameRunConfig>();
    Shared<QuillbayTemplate::CPatchData> CPatchData;
    List<Shared<QuestionRemoteBaseData>> questionDataResources;
    Shared<QuillbayTemplate::SpeechRecData> SpeechRecData;
    List<Shared<ResSingleSceneData>> sceneInfo;
    List<Shared<SceneBundleData>> sceneBundles;
    List<Shared<TemplateTypeBundleData>> templateTypeBundles;
    Map<std::string, Shared<HomeWorkFontData>> fontBundles;
};

// Keeps what the last document said; what a new one leaves out stays.
class RemoteDataMgr : public GearLib::Singleton<RemoteDataMgr> {
    HAS_FIELDS
public:
    std::string RemoteJsonConfig;
    int langType = 0;
    Map<int64_t, Shared<ResSingleSceneData>> sceneInfos;
    List<Shared<SceneBundleData>> sceneBundles;
    List<Shared<TemplateTypeBundleData>> templateTypeBundles;
    Map<std::string, Shared<HomeWorkFontData>> fontBundles;
    Shared<QuillbayTemplate::GuidePageConfig> guidePageConfig; // of an evaluation
    Shared<QuillAIContainer> QuillAiContainer; // the lesson; null until a document has questions

    // False, after a log line, for what is no JSON object; everything stays then.
    bool SetDataConfig(std::string_view jsonData);

    // Made anew from the document at each call; an element that cannot be read leaves its place empty.
    List<Shared<QuestionRemoteBaseData>> GetQuestions() const;
    Shared<QuillAIContainer> GetQuillAiContainer() const;
    // Each question has its place, but nothing plays those of a kind that only newer players know.
    static Shared<QuillAIContainer> CreateLesson(const List<Shared<QuestionRemoteBaseData>>& questions);

    std::string GetText(std::string_view key) const; // of the document itself; empty when it has none

    Shared<ResSingleSceneData> GetSceneInfoDataById(int64_t sceneId) const;
    List<Shared<SceneBundleData>> GetSceneBundleDataById(int64_t sceneId) const;
    List<Shared<TemplateTypeBundleData>> GetTemplateBundleDataById(int64_t templateId) const;
    // As the kind of scene that a game needs. It stays that.
    template<class T>
    Shared<T> GetSceneInfoDataById(int64_t sceneId)
    {
        return GetSceneAs(sceneId, T::ThisClass()).template As<T>();
    }

private:
    Shared<ResSingleSceneData> GetSceneAs(int64_t sceneId, const Class& kind);

    Shared<const Json> document;
};

}

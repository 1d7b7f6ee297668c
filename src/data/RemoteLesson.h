#pragma once
#include "data/RemoteQuestion.h"
#include "data/SceneData.h"
#include "foundation/RemoteConstants.h"
#include "foundation/gearlib/Singleton.h"

// The one document from the content server that describes a streamed lesson: its scenes, packages, fonts, settings and
// questions.
namespace QuillbayTemplate {

struct SceneBundleData : Record {
    HAS_FIELDS
    int64_t id = 0, sceneId = 0;
    int questionType = 0, templateType = 0, platformType = 0;
    std::string sdkVersion, sourceId, sourceVersion;
    std::string sourceName; // with ".json" in it, it is a list of files and no package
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
    std::shared_ptr<SdkGameRunConfig> resourcesFrontConfig = std::make_shared<SdkGameRunConfig>();
    std::shared_ptr<QuillbayTemplate::CPatchData> CPatchData;
    List<std::shared_ptr<QuestionRemoteBaseData>> questionDataResources;
    std::shared_ptr<QuillbayTemplate::SpeechRecData> SpeechRecData;
    List<std::shared_ptr<ResSingleSceneData>> sceneInfo;
    List<std::shared_ptr<SceneBundleData>> sceneBundles;
    List<std::shared_ptr<TemplateTypeBundleData>> templateTypeBundles;
    Map<std::string, std::shared_ptr<HomeWorkFontData>> fontBundles;
};

// Keeps what the last document said; what a new one leaves out stays.
class RemoteDataMgr : public GearLib::Singleton<RemoteDataMgr> {
    HAS_FIELDS
public:
    std::string RemoteJsonConfig;
    int langType = 0;
    Map<int64_t, std::shared_ptr<ResSingleSceneData>> sceneInfos;
    List<std::shared_ptr<SceneBundleData>> sceneBundles;
    List<std::shared_ptr<TemplateTypeBundleData>> templateTypeBundles;
    Map<std::string, std::shared_ptr<HomeWorkFontData>> fontBundles;
    std::shared_ptr<QuillAIContainer> QuillAiContainer; // the lesson; null until a document has questions

    // False, after a log line, for what is no JSON object; everything stays then.
    bool SetDataConfig(std::string_view jsonData);

    // Made anew from the document at each call; an element that cannot be read leaves its place empty.
    List<std::shared_ptr<QuestionRemoteBaseData>> GetQuestions() const;
    std::shared_ptr<QuillAIContainer> GetQuillAiContainer() const;

    std::shared_ptr<ResSingleSceneData> GetSceneInfoDataById(int64_t sceneId) const;
    // As the kind of scene that a game needs. It stays that.
    template<class T>
    std::shared_ptr<T> GetSceneInfoDataById(int64_t sceneId)
    {
        return std::dynamic_pointer_cast<T>(GetSceneAs(sceneId, T::ThisClass()));
    }

private:
    std::shared_ptr<ResSingleSceneData> GetSceneAs(int64_t sceneId, const Class& kind);

    std::shared_ptr<const Json> document;
};

}

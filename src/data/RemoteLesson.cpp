#include "data/RemoteLesson.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate {

FIELDS(SceneBundleData, Record, id, sceneId, questionType, templateType, platformType, sdkVersion, sourceId,
    sourceVersion, sourceName, sourceUrl, sourceReserveUrl)
FIELDS(TemplateTypeBundleData, Record, id, questionType, templateType, panel_type, platformType, sdkVersion, sourceId,
    sourceVersion, sourceName, sourceUrl, sourceReserveUrl)
FIELDS(HomeWorkFontData, Record, id, subjectType, platformType, courseType, sourceId, sourceName, sourceUrl,
    sourceReserveUrl, sourceVersion)
FIELDS(ResDBaseData, Record, sourceId, fileName, sourceUrl, sourceReserveUrl, size)
FIELDS(CPatchData, ResDBaseData, hasPatch, version)
FIELDS(SpeechRecData, ResDBaseData)
FIELDS(HomeRemoteData, Record, bizId, appId, platformType, appVersion, studentUserId, langType, resourcesFrontConfig,
    CPatchData, questionDataResources, SpeechRecData, sceneInfo, sceneBundles, templateTypeBundles, fontBundles)
FIELDS(RemoteDataMgr, Object, langType, sceneInfos, sceneBundles, templateTypeBundles, fontBundles, guidePageConfig)

static constexpr const char* file = "RemoteDataConfig.txt";

std::string SceneBundleData::ToString() const
{
    return Format("sceneId:{0},questionType:{1},templateType:{2},platformType:{3},sdkVersion:{4},sourceId:{5},"
                  "sourceVersion:{6},sourceName:{7},sourceUrl:{8}",
        sceneId, questionType, templateType, platformType, sdkVersion, sourceId, sourceVersion, sourceName, sourceUrl);
}

std::string TemplateTypeBundleData::ToString() const
{
    return Format("filename:{0},sdkVersion:{1},platform:{2},panelType:{3},questionType:{4},templateType:{5}",
        sourceName, sdkVersion, platformType, panel_type, questionType, templateType);
}

std::string HomeWorkFontData::ToString() const { return Format("filename:{0},platform:{1}", sourceName, platformType); }

bool RemoteDataMgr::SetDataConfig(std::string_view jsonData)
{
    std::optional<Json> json = ParseJson(jsonData, file);
    if (!json || !json->is_object()) {
        Log::Error(Format("{0}: no lesson", file));
        return false;
    }
    RemoteJsonConfig = jsonData;
    document = std::make_shared<const Json>(std::move(*json));
    ReadFields(*this, *document, { nullptr, file });
    if (FindMember(*document, "langType"))
        LessonData::instance().BusinessLanguage = LessonData::Language(langType);

    Log::Information("remoteDataMgr SetDataConfig-----");
    if (const Json* settings = FindMember(*document, "resourcesFrontConfig")) {
        Log::Information("remoteDataMgr SetDataConfig-----1111");
        const auto config = std::make_shared<SdkGameRunConfig>();
        ReadFields(*config, *settings, { nullptr, file });
        RemoteConstants::RemoteConfig(config);
    }
    if (FindMember(*document, "questionDataResources")) {
        AppParams& launch = LessonData::instance().AppParams;
        ParseValue(TextOf(*document, "appId"), launch.appId);
        ParseValue(TextOf(*document, "bizId"), launch.BizId);
        QuillAiContainer = GetQuillAiContainer();
    }
    return true;
}

List<Shared<QuestionRemoteBaseData>> RemoteDataMgr::GetQuestions() const
{
    List<Shared<QuestionRemoteBaseData>> questions;
    const Place top { nullptr, file };
    if (const Json* list = document ? FindMember(*document, "questionDataResources") : nullptr)
        TypeOf<decltype(questions)>().Read(&questions, *list, { &top, "questionDataResources" });
    return questions;
}

Shared<QuillAIContainer> RemoteDataMgr::GetQuillAiContainer() const
{
    const Shared<QuillAIContainer> lesson = CreateLesson(GetQuestions());
    std::erase_if(lesson->WorkList, [](const auto& entry) { return entry->Data->LogicClassName.empty(); });
    return lesson;
}

Shared<QuillAIContainer> RemoteDataMgr::CreateLesson(const List<Shared<QuestionRemoteBaseData>>& questions)
{
    const auto container = std::make_shared<QuillAIContainer>();
    int index = 0;
    for (const Shared<QuestionRemoteBaseData>& question : questions) {
        ++index;
        WorkEntries entries = question ? question->GetRealData(index) : WorkEntries();
        if (entries.empty()) {
            const auto unknown = std::make_shared<DataSimple>();
            unknown->QId = question ? question->questionId : 0;
            unknown->QNum = index;
            entries.push_back(std::make_shared<QuillAIBase>());
            entries.back()->Data = unknown;
        }
        for (const Shared<QuillAIBase>& entry : entries) {
            entry->Data->questionNum = index;
            container->WorkList.push_back(entry);
        }
    }
    return container;
}

std::string RemoteDataMgr::GetText(std::string_view key) const { return document ? TextOf(*document, key) : ""; }

Shared<ResSingleSceneData> RemoteDataMgr::GetSceneInfoDataById(int64_t sceneId) const
{
    return sceneInfos.ValueOr(sceneId);
}

template<class Bundle>
static List<Shared<Bundle>> WithId(List<Shared<Bundle>> bundles, int64_t Bundle::* number, int64_t id)
{
    std::erase_if(bundles, [&](const Shared<Bundle>& bundle) { return (*bundle).*number != id; });
    return bundles;
}

List<Shared<SceneBundleData>> RemoteDataMgr::GetSceneBundleDataById(int64_t sceneId) const
{
    return WithId(sceneBundles, &SceneBundleData::sceneId, sceneId);
}

List<Shared<TemplateTypeBundleData>> RemoteDataMgr::GetTemplateBundleDataById(int64_t templateId) const
{
    return WithId(templateTypeBundles, &TemplateTypeBundleData::id, templateId);
}

Shared<ResSingleSceneData> RemoteDataMgr::GetSceneAs(int64_t sceneId, const Class& kind)
{
    Shared<ResSingleSceneData>* scene = sceneInfos.Find(sceneId);
    if (!scene || !*scene)
        return nullptr;
    if (!(*scene)->GetClass().IsA(kind)) {
        const std::string text = (*scene)->JsonData;
        *scene = CreateObject<ResSingleSceneData>(kind.fullName);
        FromJson(**scene, text, file);
        (*scene)->JsonData = text;
    }
    return *scene;
}

}

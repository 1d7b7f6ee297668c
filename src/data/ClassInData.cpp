#include "data/ClassInData.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate {

FIELDS(
    DataClassInBase, DataClassIn, MaskBg, BtnSelect, SuccessAudio, ErrorAudio, GuideImage, GuideMsgImage, PlayStartBtn)
FIELDS(DataClassInRebotSort, DataClassInBase)
FIELDS(DataQuestion::Slot, Record, Option, AudioName, PicName)
FIELDS(DataQuestion, DataSimple, Slots, tipsAudioUrl, subjectType, questionPicUrl)
FIELDS(SceneBundleResData, SceneBundleData, status, remove, createTime, updateTime)
FIELDS(TemplateBundleResData, TemplateTypeBundleData, panelType, status, remove, createTime, updateTime)
FIELDS(FontResourcesData, HomeWorkFontData, status, remove, createTime, updateTime)
FIELDS(DataRemote, Record, encodeParams, editionId, appId, courseType, unitNo, lessonNo)
FIELDS(DataRemoteTemplate, DataRemote, questionId, questionType, templatetype, panelType, langType, sceneInfo,
    sceneBundles, templateTypeBundles, fontBundles, data)
FIELDS(DataRemoteQuestion, DataRemote, resourcesFrontConfig, CPatchData, questionDataResources)
FIELDS(DataRemoteRebotDragSort, DataRemoteTemplate, sceneInfo)

using QuillbayConstant::ContentType;
using QuillbayConstant::SubQuestionType;
using QuillbayConstant::TemplateType;

// ---- Which classes

struct ClassInType {
    TemplateType type;
    const char *screen, *data, *logic;
};
static constexpr const char *choice = "QuillbayTemplate.DataClassIn", *single = "QuillbayTemplate.EvaSingleLogic",
                            *lines = "QuillbayTemplate.ClassInDataLinesSelect",
                            *linesLogic = "QuillbayTemplate.ClassInLinesSelectLogic";
static constexpr ClassInType types[] {
    { TemplateType::SoundToPicture, "SinglePictureUI", choice, single },
    { TemplateType::SoundToText, "SingleWordUI", choice, single },
    { TemplateType::TextToPicture, "SinglePictureUI", choice, single },
    { TemplateType::PictureToText, "SinglePictureToSelect", choice, single },
    { TemplateType::PictureToBlank, "SinglePictureToSelect", choice, single },
    { TemplateType::LinePicToText, "LinesSelectUI", lines, linesLogic },
    { TemplateType::SoundToSound, "SoundToSoundUI", choice, single },
    { TemplateType::QuestionList, "QuestionListUI", choice, "QuillbayTemplate.EvaQuestionListSingleLogic" },
    { TemplateType::EnTextToPicture, "SinglePictureUI", choice, single },
    { TemplateType::EnPictureToText, "SinglePictureToSelect", choice, single },
    { TemplateType::EnSoundToText, "SingleWordUI", choice, single },
    { TemplateType::EnSoundToPicture, "SinglePictureUI", choice, single },
    { TemplateType::EnSoundToSentence, "SingleMoreWordUI", choice, single },
    { TemplateType::EnPictureToBlank, "SinglePictureToSelect", choice, single },
    { TemplateType::EnLinePicToText, "LinesSelectUI", lines, linesLogic },
    { TemplateType::DragRebotSort, "DragSortUI", "QuillbayTemplate.DataClassInRebotSort",
        "QuillbayTemplate.DragSortLogic" },
};

static ClassInType FindType(int templateType)
{
    for (const ClassInType& entry : types) {
        if (int(entry.type) == templateType)
            return entry;
    }
    return { {}, "", "", "" };
}

std::string DataRemoteTemplate::GetUiName() const
{
    if (templatetype == int(TemplateType::SoundToText)) {
        const auto panel = SubQuestionType(panelType);
        if (panel == SubQuestionType::ListenToSentence)
            return "SingleMoreWordUI";
        if (panel != SubQuestionType::ListenToText)
            Log::Error(Format("类型错误，默认返回UIName:SingleWordUI, pType = {0}", panel));
    }
    return FindType(templatetype).screen;
}

Shared<DataRemote> DataRemote::GetDataRemote(const Json& json, const Place& place)
{
    if (Launch().courseType != CourseType::ClassIn)
        return nullptr;
    const auto refuse = [&]() -> Shared<DataRemote> {
        Log::Error("错误，json无法转化成对象，json=" + json.dump());
        return nullptr;
    };
    const Json* scene = FindMember(json, "sceneInfo");
    const Json* mode = scene ? FindMember(*scene, "gameTemplateInfo") : nullptr;
    const Json* config = scene ? FindMember(*scene, "sceneConfig") : nullptr;
    if (!mode || !mode->is_object() || !config || !config->is_object())
        return refuse();
    Log::Information("json====" + json.dump());
    using QuillbayConstant::ClassInDataMode;
    ClassInDataMode known {};
    ParseEnum(TextOf(*mode, "id"), known);
    const bool special
        = known == ClassInDataMode::DataRemoteDragSort || known == ClassInDataMode::DataRemoteRebotDragSort;
    const auto made = CreateObject<DataRemote>(special ? ToText(known) : "DataRemoteTemplate", json, place);
    return made ? made : refuse();
}

// ---- The lesson

Shared<ResSingleSceneData> DataRemote::GetSceneInfo() const { return std::make_shared<ResSingleSceneData>(); }

Shared<QuillAIContainer> DataRemote::CreateLessonJson()
{
    const auto container = std::make_shared<QuillAIContainer>();
    container->CourseName = Format("U{0}L{1}", unitNo, lessonNo);
    container->WorkList = CreateAIBaseList();
    return container;
}

void DataRemoteTemplate::AfterRead() { langType = templatetype >= 3001 && templatetype <= 3999; }

WorkEntries DataRemoteTemplate::CreateAIBaseList()
{
    const auto entry = std::make_shared<QuillAIBase>();
    entry->Data = CreateDataSimple();
    if (!entry->Data)
        return {};
    const ClassInType type = FindType(templatetype);
    entry->Data->DataClassName = type.data;
    entry->Data->LogicClassName = type.logic;
    return { entry };
}

Shared<DataSimple> DataRemoteTemplate::CreateDataSimple()
{
    const DataQuestion item = data.empty() ? DataQuestion() : *data[0];
    const auto record = std::make_shared<DataClassIn>();
    record->PrefabName = GetUiName();
    record->QType = ToText(questionType);
    record->PanelType = ToText(panelType);
    record->TemplateType = ToText(templatetype);
    record->QId = questionId;
    record->ConfigAnswer = item.Slots[0].Option;
    record->ContentType = item.ContentType;
    record->QuestionImage = Files::Stem(item.QuestionImage);
    record->QuestionSound = Files::Stem(item.QuestionSound);
    record->IntroduceSound = Files::Stem(item.IntroduceSound);
    record->Question = item.Question;
    const Shared<ResSingleSceneData> scene = GetSceneInfo();
    record->BgName = scene->GetBgName();
    record->SceneId = scene->id;
    record->GameTemplateId = scene->gameTemplateInfo->id;
    record->langType = langType;
    if (const auto font = fontBundles.ValueOr(ToText(langType)))
        record->FontName = font->sourceName;
    for (const DataQuestion::Slot& slot : item.Slots) {
        if (!slot.Option.empty()) {
            record->OptionDataList.push_back(std::make_shared<OptionData>(
                slot.Option, Files::Stem(slot.PicName), Files::Stem(slot.AudioName), &slot == &item.Slots[0], "", 0));
        }
    }
    return record;
}

WorkEntries DataRemoteQuestion::CreateAIBaseList()
{
    WorkEntries entries;
    for (const Shared<DataRemoteTemplate>& question : questionDataResources) {
        for (const Shared<QuillAIBase>& entry : question ? question->CreateAIBaseList() : WorkEntries())
            entries.push_back(entry);
    }
    return entries;
}

// ---- Its files

List<Shared<ResConfig>> ClassInFiles(const DataSimple& question, const List<std::string>& pictures)
{
    List<std::string> names;
    DataSimple::AddFiles(names, question.QuestionImage, ".png");
    DataSimple::AddFiles(names, question.IntroduceSound, ".mp3");
    DataSimple::AddFiles(names, question.BgName, ".png");
    for (const std::string& picture : pictures)
        DataSimple::AddFiles(names, picture, ".png");
    DataSimple::AddFiles(names, question.FontName, "");

    List<Shared<ResConfig>> files { std::make_shared<ResConfig>() };
    files[0]->ResType = ResConfig::FileType::zip;
    for (const std::string& name : names)
        files.push_back(std::make_shared<ResConfig>(name, nullptr, ""));
    for (const Shared<ResConfig>& file : files) {
        file->SceneId = question.SceneId;
        file->QuestionId = question.QNum;
    }
    return files;
}

static void AddFiles(Map<std::string, TempResData>& files, std::initializer_list<std::string> addresses)
{
    for (const std::string& address : addresses) {
        if (!address.empty()) {
            files[address] = {};
            files[address].url = address;
        }
    }
}

template<class Bundle>
static void AddBundle(Map<std::string, TempResData>& files, const Bundle& bundle)
{
    if (files.Contains(bundle.sourceUrl))
        return;
    TempResData& file = files[bundle.sourceUrl];
    file.url = bundle.sourceUrl;
    file.sourceId = bundle.sourceId;
    file.sourceVersion = bundle.sourceVersion;
}

Map<std::string, TempResData> DataRemoteTemplate::GetRemoteOptionResources()
{
    Map<std::string, TempResData> files;
    for (const Shared<DataQuestion>& item : data) {
        AddFiles(files, { item->QuestionImage, item->QuestionSound, item->IntroduceSound, item->EndAudioName });
        for (const DataQuestion::Slot& slot : item->Slots)
            AddFiles(files, { slot.AudioName });
        for (const DataQuestion::Slot& slot : item->Slots)
            AddFiles(files, { slot.PicName });
    }
    AddFiles(files, { GetSceneInfo()->GetSceneConfig()->picUrl });
    if (LessonData::instance().PlayerInfo.UseAssetBundle == 1) {
        for (const auto& bundle : sceneBundles)
            AddBundle(files, *bundle);
        for (const auto& bundle : templateTypeBundles)
            AddBundle(files, *bundle);
    }
    // Chinese lessons show pinyin too.
    for (const char* language : langType == 1 ? List<const char*> { "1" } : List<const char*> { "0", "2" }) {
        if (const auto font = fontBundles.ValueOr(language))
            AddBundle(files, *font);
    }
    return files;
}

// ---- The robot

void DataRemoteRebotDragSort::AfterRead() { langType = data.empty() ? 0 : data[0]->subjectType; }

Shared<QuillAIContainer> DataRemoteRebotDragSort::CreateLessonJson()
{
    const auto container = DataRemoteTemplate::CreateLessonJson();
    container->CourseName += Format("Q{0}", questionId);
    return container;
}

Shared<DataSimple> DataRemoteRebotDragSort::CreateDataSimple()
{
    if (data.empty())
        return Log::Error("dataQuestion 数据为空！"), nullptr;
    if (!panelType) {
        Log::Warning("三级类型错误，请后端改为100002");
        panelType = int(TemplateType::DragRebotSort);
    }
    const DataQuestion& item = *data[0];
    const DragRebotSortSceneInfo& config = *sceneInfo->sceneConfig;
    const auto record = std::make_shared<DataClassInRebotSort>();
    record->PrefabName = FindType(int(TemplateType::DragRebotSort)).screen;
    record->QType = "10001";
    record->QNum = int(questionId);
    record->PanelType = ToText(panelType);
    record->TemplateType = ToText(templatetype);
    record->ContentType = int(ContentType::SENTENCE);
    record->Title = "1111111111";
    record->QuestionImage = Files::Stem(item.questionPicUrl);
    record->IntroduceSound = Files::Stem(item.tipsAudioUrl);
    record->BgName = Files::Stem(config.picUrl);
    record->SuccessAudio = Files::Stem(config.rightAudio);
    record->ErrorAudio = Files::Stem(config.errorAudio);
    record->PlayStartBtn = Files::Stem(config.PlayStartBtn);
    record->GuideImage = Files::Stem(config.GuideImage);
    record->GuideMsgImage = Files::Stem(config.GuideMsgImage);
    record->ModeId = sceneInfo->gameTemplateInfo->id;
    record->GameTemplateId = sceneInfo->gameTemplateInfo->id;
    record->SceneId = sceneInfo->id;
    record->EncodeParams = encodeParams;
    for (size_t i = 0; i < item.Slots.size(); ++i) {
        if (!item.Slots[i].Option.empty()) {
            record->OptionDataList.push_back(
                std::make_shared<OptionData>(item.Slots[i].Option, "", "", false, "", int(i + 1)));
        }
    }
    if (const auto font = fontBundles.ValueOr(ToText(item.subjectType))) {
        record->FontName = font->sourceName;
        record->langType = langType;
    }
    return record;
}

Map<std::string, TempResData> DataRemoteRebotDragSort::GetRemoteOptionResources()
{
    Map<std::string, TempResData> files = DataRemoteTemplate::GetRemoteOptionResources();
    const DragRebotSortSceneInfo& config = *sceneInfo->sceneConfig;
    for (const Shared<DataQuestion>& item : data)
        AddFiles(files, { item->questionPicUrl, item->tipsAudioUrl });
    AddFiles(
        files, { config.GuideImage, config.GuideMsgImage, config.PlayStartBtn, config.rightAudio, config.errorAudio });
    return files;
}

}

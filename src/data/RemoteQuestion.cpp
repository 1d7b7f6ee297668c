#include "data/RemoteQuestion.h"

#include "data/QuestionTypes.h"
#include "data/RemoteLesson.h"
#include "data/WriteFollowData.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(QuestionRemoteBaseData, Record, questionId, questionType, templateType, panelType, sceneId, templateId,
    questionVersion, questionTags)
FIELDS(QuestionRemoteData::Slot, Record, Id, Option, Pronunciation, PicName, PicNameList, AudioName, LineItemType,
    IsAnswer)
FIELDS(QuestionRemoteData, Record, Course, BgName, QNum, QType, PanelType, TemplateType, ContentType, Remarks,
    AnswerExplanation, Slots, Question, ModeId, QuestionSound, EndAudioName, QuestionImage, IntroduceSound, LiveDes,
    TeachTarget, Stage, Difficulty, LessonId, IsOpenVoiceTest, HasInteractive, HasStrFlashCard, ShowMsgTitle, ShowMsg,
    IntroduceMsg)
FIELDS(RemoteQuestionData, Record)
FIELDS(HomeWorkQuestionData, QuestionRemoteBaseData, data)

// ---- Which class

const char* QuestionRemoteBaseData::GetClassNameByQtype(int templateType, int panelType)
{
    static constexpr std::pair<Template_Type, const char*> classes[] {
        { Template_Type::WriteLine, "SplitWriteFollowRemoteData" },
        { Template_Type::PreviewFlashCard, "FlashCardRemoteData" },
        { Template_Type::Reading, "ReadingChoiceRemoteData" },
        { Template_Type::ComplexLineSelect, "ComplexLineSelectRemoteData" },
        { Template_Type::SentenceLineSelect, "SentenceLineSelectRemoteData" },
        { Template_Type::SelectPicToInsert, "SelectPicToInsertRemoteData" },
        { Template_Type::PreviewFlashCardAdd, "FlashCardAddRemoteData" },
        { Template_Type::GameBareel, "GameBareelRemoteData" },
        { Template_Type::GameRun, "GameRunRemoteData" },
        { Template_Type::RacingCar, "GameRacCarRemoteData" },
        { Template_Type::GameBullet, "GameBulletRemoteData" },
        { Template_Type::GameSearch, "GameSearchRemoteData" },
    };
    for (const auto& [type, name] : classes) {
        if (int(type) == templateType)
            return name;
    }
    return panelType == int(QuillbayConstant::SubQuestionType::Classification) ? "ClassificationRemoteData"
                                                                               : "HomeWorkQuestionData";
}

Shared<QuestionRemoteBaseData> QuestionRemoteBaseData::GetDataRemote(const Json& json, const Place& place)
{
    int templateType = 0, panelType = 0;
    ParseValue(TextOf(json, "templateType"), templateType);
    ParseValue(TextOf(json, "panelType"), panelType);
    return CreateObject<QuestionRemoteBaseData>(GetClassNameByQtype(templateType, panelType), json, place);
}

std::string QuestionRemoteBaseData::GetRealDataJsonString()
{
    Json entries = Json::array();
    for (const Shared<QuillAIBase>& entry : GetRealData(0))
        entries.push_back(*ParseJson(ToJson(*entry), "an entry"));
    return entries.dump();
}

static const char* RecordClass(int questionType, int panelType)
{
    using Q = QuillbayConstant::QuestionType;
    using S = QuillbayConstant::SubQuestionType;
    switch (Q(questionType)) {
    case Q::SingleSelect:
    case Q::Insert:
        return "DataSingleSelect";
    case Q::FollowRead:
        return "DataReadFollow";
    case Q::LineConnect:
        return S(panelType) == S::ComplexLineSelect ? "DataComplexLineSelect"
            : S(panelType) == S::SentenceLineSelect ? "DataSentenceLineSelect"
                                                    : "DataLinesSelect";
    case Q::Write:
        return "DataWriteFollow";
    case Q::Reading:
        return S(panelType) == S::SelectPicToInsert ? "DataSelectPicToInsert" : "DataSimple";
    case Q::Classification:
        return "DataClassification";
    default:
        return "DataSimple";
    }
}

// ---- Rows

QuillbayConstant::LineItemType QuestionRemoteData::Slot::GetLineItemType() const
{
    using Type = QuillbayConstant::LineItemType;
    for (const auto& [name, value] : NamesOf(Type()).All()) {
        if (LineItemType == name || LineItemType == ToText(value))
            return Type(value);
    }
    QuillDebug::LogWarning("解析选项类型错误");
    return Type::Text;
}

QuestionRemoteData::QuestionRemoteData()
{
    for (size_t i = 0; i < Slots.size(); ++i)
        Slots[i].Id = int(i + 1);
}

// Who marks another option as right need not say that the first one is wrong.
bool QuestionRemoteData::IsAnswer(const Slot& slot) const
{
    const auto isMarked = [](const Slot& each) { return each.IsAnswer.value_or(false); };
    return slot.IsAnswer.value_or(&slot == &Slots[0] && std::none_of(Slots.begin(), Slots.end(), isMarked));
}

const std::string& QuestionRemoteData::ConfigAnswer() const
{
    const auto right = std::find_if(Slots.begin(), Slots.end(), [this](const Slot& slot) { return IsAnswer(slot); });
    return (right == Slots.end() ? Slots[0] : *right).Option;
}

Shared<DataSimple> HomeWorkQuestionData::GetDataByQType(const QuestionRemoteData& row) const
{
    const auto record = CreateObject<DataSimple>(RecordClass(questionType, panelType));
    if (!record)
        return nullptr;
    record->Course = row.Course;
    record->BgName = row.BgName;
    record->QId = row.QNum;
    record->QType = row.QType;
    record->PanelType = row.PanelType;
    record->TemplateType = row.TemplateType;
    record->ContentType = row.ContentType;
    record->Remarks = row.Remarks;
    record->AnswerExplanation = row.AnswerExplanation;
    record->Question = row.Question;
    record->ConfigAnswer = row.ConfigAnswer();
    record->ModeId = row.ModeId;
    record->QuestionSound = row.QuestionSound;
    record->EndAudioName = row.EndAudioName;
    record->QuestionImage = row.QuestionImage;
    record->IntroduceSound = row.IntroduceSound;
    record->IntroduceMsg = row.IntroduceMsg;
    record->LiveDes = row.LiveDes;
    record->TeachTarget = row.TeachTarget;
    record->questionTags = questionTags;
    record->templateId = templateId;
    record->sceneId = sceneId;
    return record;
}

Shared<DataSimple> HomeWorkQuestionData::GetDataSimpleByOneJson(const QuestionRemoteData& row)
{
    const Shared<DataSimple> record = GetDataByQType(row);
    for (size_t i = 0; record && i < 6; ++i) {
        const QuestionRemoteData::Slot& slot = row.Slots[i];
        if (!slot.Option.empty()) {
            record->OptionDataList.push_back(std::make_shared<OptionData>(
                slot.Option, slot.PicName, slot.AudioName, row.IsAnswer(slot), slot.Pronunciation, 0));
        }
    }
    return record;
}

List<Shared<DataSimple>> HomeWorkQuestionData::GetDataSimpleByJson(const QuestionRows& rows)
{
    List<Shared<DataSimple>> records;
    for (const Shared<QuestionRemoteData>& row : rows) {
        const Shared<DataSimple> record = GetDataSimpleByOneJson(*row);
        if (!record)
            continue;
        if (const auto writing = record.As<DataWriteFollow>())
            writing->LoadStrokes();
        records.push_back(record);
    }
    return records;
}

// ---- Entries

Shared<ResSingleSceneData> HomeWorkQuestionData::FindScene() const
{
    return RemoteDataMgr::instance().GetSceneInfoDataById(sceneId);
}

void HomeWorkQuestionData::SetIds(DataBase& record, const TypeRow& type) const
{
    record.DataClassName = type.DataClassName;
    record.LogicClassName = type.LogicName;
    record.PrefabName = type.PrefabName;
    record.questionVersion = questionVersion;
    record.questionTags = questionTags;
    record.templateId = templateId;
    record.sceneId = sceneId;
}

void HomeWorkQuestionData::SetCodes(DataSimple& record, const TypeRow& type, int index) const
{
    record.QType = ToText(questionType);
    record.TemplateType = ToText(templateType);
    record.PanelType = ToText(int(type.SubType));
    record.PrefabName = type.PrefabName;
    record.QNum = index;
    record.QId = questionId;
}

Shared<QuillAIBase> HomeWorkQuestionData::MakeEntry(Shared<DataBase> record) const
{
    const auto entry = std::make_shared<QuillAIBase>();
    if (const Shared<ResSingleSceneData> scene = FindScene()) {
        entry->SceneId = sceneId;
        entry->TemplateId = templateId;
        if (const auto simple = record.As<DataSimple>()) {
            simple->BgName = scene->GetBgName();
            simple->SceneId = sceneId;
            simple->GameTemplateId = templateId;
        }
    }
    entry->Data = std::move(record);
    return entry;
}

WorkEntries HomeWorkQuestionData::GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index)
{
    const List<Shared<DataSimple>> records = GetDataSimpleByJson(rows);
    if (records.empty())
        return {};
    DataSimple& record = *records[0];
    SetIds(record, type);
    SetCodes(record, type, index);
    record.questionNum = index;
    return { MakeEntry(records[0]) };
}

WorkEntries HomeWorkQuestionData::GetRealData(int index)
{
    if (!realData) {
        const TypeRow* type = CreateBuildUIData::SearchQuestionTypeData(questionType, templateType, panelType);
        if (!type)
            Log::Error(Format("question {0}: no screen for the types {1}, {2}, {3}", questionId, questionType,
                templateType, panelType));
        return *(realData = type ? GetAiBaseDataByJson(*type, data, index) : WorkEntries());
    }
    for (const Shared<QuillAIBase>& entry : *realData)
        entry->Data->LoadFiles(*entry);
    return *realData;
}

Map<std::string, TempResData> HomeWorkQuestionData::GetNeedDownLoadRes()
{
    Map<std::string, TempResData> files;
    for (const Shared<QuillAIBase>& entry : GetRealData(0)) {
        for (const std::string& name : entry->Data->GetAllFile())
            files[name].url = name;
        if (const auto writing = entry->Data.As<DataWriteFollow>()) {
            for (const auto& [address, file] : writing->GetNeedDownSvgUrl())
                files[address] = file;
            for (const std::string& name : writing->IsStrokes ? writing->StrokeAudioList : List<std::string>())
                files[name].url = name;
        }
    }
    return files;
}

}

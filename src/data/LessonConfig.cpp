/*
 * Turns the text of a lesson into entries and ties each usable record to its ids, its files and
 * its logic. QuillAIBase::Read hands an entry to ParseAiBase, which settles the class names,
 * creates and fills the record and ends with Link. A lesson built in memory reaches Link through
 * ParseAiContainer instead. Logics come from the FindLogic callback, so it has to be answered
 * before the records are linked.
 */
#include "data/LessonConfig.h"

#include "data/DataSimple.h"
#include "engine/core/Json.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(QuillAIBase, Record, SceneId, TemplateId, Data)
FIELDS(QuillAIContainer, Record, CourseName, langType, WorkList)

Shared<QuillAIBase> QuillAIBase::Read(const Json& json, const Place& place)
{
    return ConfigParse::ParseAiBase(json, place);
}

int QuillAIContainer::CountQuestions(int entries) const
{
    // The running totals grow up to the length of the list, and an entry already counted is not
    // looked at again. Entries with 3 questions, with no usable record and with an empty question
    // list give 3, 3 and 4.
    while (counts.size() < WorkList.size()) {
        const Shared<QuillAIBase>& entry = WorkList[counts.size()];
        const auto question = (entry ? entry->Data : nullptr).As<DataSimple>();
        if (!question)
            QuillDebug::LogWarning("旧版出现了不是基础模板的模板");
        const int inside = question ? std::max(int(question->GetQuestionList().size()), 1) : 0;
        counts.push_back((counts.empty() ? 0 : counts.back()) + inside);
    }
    entries = std::min(entries, int(counts.size()));
    return entries > 0 ? counts[entries - 1] : 0;
}

namespace ConfigParse {

// What an entry says besides its record.
struct EntryHead : Record {
    HAS_FIELDS
    int64_t SceneId = 0, TemplateId = 0;
    std::string DataClassName, LogicClassName;
};
FIELDS(EntryHead, Record, SceneId, TemplateId, DataClassName, LogicClassName)

static void Link(QuillAIBase& entry)
{
    DataBase& record = *entry.Data;
    record.sceneId = entry.SceneId;
    record.templateId = entry.TemplateId;
    record.LogicBase = GetMgrLogic(record.LogicClassName);
    record.LoadFiles(entry);
    for (const Shared<DataSimple>& question : record.GetQuestionList()) {
        // A question that brings either id keeps both as they are.
        if (!question->sceneId && !question->templateId) {
            question->sceneId = entry.SceneId;
            question->templateId = entry.TemplateId;
        }
        question->LogicBase = GetMgrLogic(question->LogicClassName);
        question->LoadFiles(entry);
    }
}

Shared<QuillAIContainer> ParseJson(std::string_view json, std::string_view file)
{
    const auto container = std::make_shared<QuillAIContainer>();
    if (!json.empty())
        FromJson(*container, json, file);
    return container;
}

Shared<QuillAIBase> ParseAiBase(const Json& json, const Place& place)
{
    const Json* data = FindMember(json, "Data");
    if (!data || !data->is_object())
        return place.Report("an entry without data"), nullptr;
    EntryHead head;
    ReadFields(head, json, place);
    std::string dataClass = TextOf(*data, "DataClassName"), logicClass = TextOf(*data, "LogicClassName");
    // The names inside the data count only as a pair: if one is missing, both come from the entry,
    // so the two sources never mix.
    if (dataClass.empty() || logicClass.empty()) {
        dataClass = head.DataClassName;
        logicClass = head.LogicClassName;
    }
    if (dataClass.empty() || logicClass.empty())
        return place.Report("no names of the record's and the logic's class"), nullptr;

    const auto entry = std::make_shared<QuillAIBase>();
    entry->SceneId = head.SceneId;
    entry->TemplateId = head.TemplateId;
    entry->Data = CreateObject<DataBase>(dataClass, place);
    if (!entry->Data)
        return nullptr;
    entry->Data->ReadEntry(*data, { &place, "Data" });
    // Set after the reading, so that the chosen pair stands whatever the data held; Link then
    // looks the logic up by it.
    entry->Data->DataClassName = dataClass;
    entry->Data->LogicClassName = logicClass;
    Link(*entry);
    return entry;
}

void ParseAiContainer(QuillAIContainer& container)
{
    for (const Shared<QuillAIBase>& entry : container.WorkList) {
        if (entry && entry->Data)
            Link(*entry);
    }
}

Ptr<QuestionLogicBase> GetMgrLogic(std::string_view logicClassName)
{
    const std::string name = Replace(logicClassName, "QuillbayTemplate.", "");
    return name.empty() ? nullptr : FindLogic(name);
}

}

}

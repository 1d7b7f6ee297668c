#pragma once
#include "data/DataBase.h"
#include "engine/core/Callback.h"

// A lesson as it is played: {"CourseName", "langType", "WorkList": [{"SceneId", "TemplateId", "Data": {"DataClassName",
// "LogicClassName", …}}]}
namespace QuillbayTemplate {

// One entry of the work list.
struct QuillAIBase : Record {
    HAS_FIELDS
    int64_t SceneId = 0;
    int64_t TemplateId = 0;
    Shared<DataBase> Data;

    static Shared<QuillAIBase> Read(const Json& json, const Place& place);
};

struct QuillAIContainer : Record {
    HAS_FIELDS
    std::string CourseName;
    std::optional<QuillbayConstant::BusinessLanguage> langType; // else that of who started it
    List<Shared<QuillAIBase>> WorkList; // what cannot be read leaves its place empty

    // How many questions the first entries hold, as pupils and teachers count: those inside an entry, too.
    int CountQuestions(int entries) const;

private:
    mutable List<int> counts; // up to each entry
};

namespace ConfigParse {

Shared<QuillAIContainer> ParseJson(std::string_view json, std::string_view file = "the lesson");
Shared<QuillAIBase> ParseAiBase(const Json& entry, const Place& place);
// Gives the records of a lesson that was put together in memory their ids, their logics and what lies in files.
void ParseAiContainer(QuillAIContainer& container);

// With or without the namespace; null when there is none.
Ptr<QuestionLogicBase> GetMgrLogic(std::string_view logicClassName);
// The lesson loop answers here, by the bare name of the class.
inline Callback<Ptr<QuestionLogicBase>(const std::string& name)> FindLogic;

}

}

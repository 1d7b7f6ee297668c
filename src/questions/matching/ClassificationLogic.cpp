#include "questions/matching/ClassificationLogic.h"

#include "data/ClassificationData.h"
#include "data/QuestionsResultData.h"
#include "foundation/Languages.h"

namespace QuillbayTemplate {

FIELDS(ClassificationLogic, CountingLogic)
ALSO_NAMED(ClassificationLogic, ClassInClassificationLogic, EvaClassificationLogic)

static Map<std::string, List<std::string>> ByGroup(const DataSimple& data, std::string OptionData::* text)
{
    Map<std::string, List<std::string>> groups;
    for (const Shared<OptionData>& option : data.GetOptionList())
        groups[option.As<ClassificationOptionData>()->OptionTitle].push_back(*option.*text);
    return groups;
}

void ClassificationLogic::ResetCheckData()
{
    CountingLogic::ResetCheckData();
    mistakes.clear();
}

bool ClassificationLogic::Drop(const ClassificationOptionData& thing, int group)
{
    const bool isRight = thing.GoalId == group;
    if (!isRight)
        mistakes.try_emplace(&thing, group);
    return Count(isRight);
}

// What was put beside all groups is in none.
std::string ClassificationLogic::GetFirstAnswers()
{
    const List<Shared<ClassificationOptionData>>& things = CurrentData.As<DataClassification>()->OptionDataList;
    std::map<int, List<std::string>> members;
    std::map<int, std::string> titles;
    for (const Shared<ClassificationOptionData>& thing : things) {
        const auto mistake = mistakes.find(thing.get());
        members[mistake == mistakes.end() ? thing->GoalId : mistake->second].push_back(AnswerText(*thing));
        titles[thing->GoalId] = thing->OptionTitle;
    }
    List<std::string> groups;
    for (const auto& [group, title] : titles)
        groups.push_back(title + " * " + Join(members[group], " - "));
    return Join(groups, " | ");
}

std::string ClassificationLogic::GetRightOptionContent(DataSimple& data)
{
    List<std::string> groups;
    for (auto& [title, words] : ByGroup(data, &OptionData::Option)) {
        for (size_t i = 1; i < words.size(); ++i) // the first stays as it is
            words[i] = Utils::ReplacePoint(words[i]);
        groups.push_back(title + " * " + Join(words, " - "));
    }
    return Join(groups, " | ");
}

std::string ClassificationLogic::GetRightImage(DataSimple& data)
{
    List<std::string> groups;
    for (const auto& [title, pictures] : ByGroup(data, &OptionData::PicName))
        groups.push_back(Join(pictures, "|"));
    return JoinFilled(groups, ",");
}

}

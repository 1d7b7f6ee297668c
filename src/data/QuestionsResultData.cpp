#include "data/QuestionsResultData.h"

#include "launch/LessonData.h"
#include "launch/QuillDebug.h"

#include <map>

namespace QuillbayTemplate {

static constexpr float rightScore = 70; // from here on what was read aloud is right

// ---- What the answers say

// Reported answers are joined by commas, so those inside an answer became full-width ones. Chinese texts keep them.
static std::string WithItsCommas(const std::string& answer)
{
    const bool isChinese = LessonData::instance().BusinessLanguage == LessonData::Language::Chinese;
    return isChinese ? answer : Replace(answer, "，", ",");
}

std::string AnswerText(const OptionData& option) { return option.Option.empty() ? option.PicName : option.Option; }

template<class Option>
static Shared<Option> FindOption(const List<Shared<Option>>& options, const std::string& answer)
{
    const auto withPlainCommas = [](const std::string& text) { return Replace(text, "，", ","); }; // lessons mix them
    Shared<Option> alike;
    for (const Shared<Option>& option : options) {
        const std::string text = AnswerText(*option);
        if (text == answer)
            return option;
        if (!alike && withPlainCommas(text) == withPlainCommas(answer))
            alike = option;
    }
    return alike;
}

LineSelectShowResultData::LineSelectShowResultData(const std::string& msg)
{
    const std::vector<std::string> ends = Split(msg, " - ");
    if (ends.size() < 2) {
        QuillDebug::LogWarning("解析连线数据出错");
        return;
    }
    LeftMsg = ends[0];
    RightMsg = ends[1];
}

static List<LineSelectShowResultData> ReadLines(const std::string& answers, const char* separator)
{
    List<LineSelectShowResultData> lines;
    if (answers.empty())
        return lines;
    for (const std::string& line : Split(answers, separator))
        lines.emplace_back(WithItsCommas(line));
    return lines;
}

// One answer for each question of the text.
static List<Shared<OptionData>> ReadChoices(
    const SimpleDataContainer& reading, const std::string& answers, const char* separator)
{
    List<Shared<OptionData>> chosen;
    for (const std::string& answer : Split(answers, separator)) {
        if (chosen.size() < reading.QuestionList.size())
            chosen.push_back(FindOption(reading.QuestionList[chosen.size()]->GetOptionList(), answer));
    }
    return chosen;
}

static List<Shared<OptionData>> ReadOrder(const DataSimple& question, const std::string& answers)
{
    List<Shared<OptionData>> order;
    const std::vector<std::string> texts = Split(answers, ",");
    if (texts.size() < 2)
        return order;
    for (const std::string& text : texts) {
        if (const Shared<OptionData> option = FindOption(question.GetOptionList(), text))
            order.push_back(option);
    }
    return order;
}

using Groups = QuestionsAnswerInformationData::Groups;

// "animals * cat - dog | plants * tree"
static Groups ReadGroups(const DataClassification& question, const std::string& answers)
{
    Groups groups;
    const std::vector<std::string> parts = Split(answers, " | ");
    if (parts.size() < 2)
        return groups;
    for (const std::string& part : parts) {
        const std::vector<std::string> group = Split(part, " * ");
        if (group.size() > 2)
            QuillDebug::LogWarning("拆分组名字和 组列表 有问题    " + part);
        if (group.size() != 2)
            continue;
        auto& members = groups[group[0]];
        for (const std::string& text : group[1].empty() ? std::vector<std::string>() : Split(group[1], " - ")) {
            if (const auto option = FindOption(question.OptionDataList, text))
                members.push_back(option);
            else
                QuillDebug::LogWarning("解析选项 找不到对应选项 " + text);
        }
    }
    return groups;
}

static Groups RightGroups(const DataClassification& question)
{
    std::map<int, List<Shared<ClassificationOptionData>>> goals;
    for (const auto& option : question.OptionDataList) {
        if (option->GoalId >= 0 && option->GoalId < question.Num)
            goals[option->GoalId].push_back(option);
    }
    Groups groups;
    for (const auto& [goal, members] : goals)
        groups[members[0]->OptionTitle] = members;
    return groups;
}

// ---- The records

enum class AnswerKind { Other, Choice, Lines, Reading, Groups, Order };

static AnswerKind KindOf(const DataSimple& question)
{
    using QuillbayConstant::QuestionType;
    using QuillbayConstant::TemplateType;
    int type = 0, templateType = 0;
    ParseValue(question.QType, type);
    ParseValue(question.TemplateType, templateType);
    switch (QuestionType(type)) {
    case QuestionType::SingleSelect:
    case QuestionType::Insert:
        return AnswerKind::Choice;
    case QuestionType::LineConnect:
        return AnswerKind::Lines;
    case QuestionType::Reading:
        return templateType == int(TemplateType::SentenceToPic)    ? AnswerKind::Choice
            : templateType == int(TemplateType::SelectPicToInsert) ? AnswerKind::Lines
            : templateType == int(TemplateType::Reading)           ? AnswerKind::Reading
                                                                   : AnswerKind::Other;
    case QuestionType::Classification:
        return AnswerKind::Groups;
    case QuestionType::PicSort:
        return AnswerKind::Order;
    default:
        return AnswerKind::Other;
    }
}

QuestionsAnswerInformationData::QuestionsAnswerInformationData(
    const Shared<DataBase>& data, const AnsweredQuestionData& answer)
{
    const auto question = data.As<DataSimple>();
    if (!question)
        return;
    switch (KindOf(*question)) {
    case AnswerKind::Choice:
        SingleSelectOption = FindOption(question->GetOptionList(), answer.SubmitVal);
        [[fallthrough]];
    case AnswerKind::Other:
        SingleRightOption = question->GetAnswer();
        break;
    case AnswerKind::Lines:
        LineSelectSelectOption = ReadLines(answer.SubmitVal, ",");
        LineSelectRightOption = ReadLines(answer.RightContent, " | ");
        break;
    case AnswerKind::Reading:
        if (const auto reading = question.As<SimpleDataContainer>()) {
            ReadingSingleSelectOption = ReadChoices(*reading, answer.SubmitVal, ",");
            ReadingSingleRightOption = ReadChoices(*reading, answer.RightContent, ";");
        }
        break;
    case AnswerKind::Groups:
        if (const auto groups = question.As<DataClassification>()) {
            ClassificationSelectOtion = ReadGroups(*groups, answer.SubmitVal);
            ClassificationRightOtion = RightGroups(*groups);
        }
        break;
    case AnswerKind::Order:
        PicSortSelectOption = ReadOrder(*question, answer.SubmitVal);
        PicSortRightOption = question->GetOptionList();
        break;
    }
}

QuestionsResultData::QuestionsResultData(Shared<DataBase> data, const AnsweredQuestionData& answer, int index)
    : Index(index), Data(std::move(data)), Duration(answer.GameTime), IsRights(answer.Results),
      QuestionInformation(Data, answer)
{
    if (answer.ReadScore)
        IsRights = { *answer.ReadScore >= rightScore };
}

bool QuestionsResultData::IsWrong() const
{
    return std::find(IsRights.begin(), IsRights.end(), false) != IsRights.end();
}

}

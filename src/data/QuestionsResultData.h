#pragma once
#include "data/ClassificationData.h"

// What a pupil answered in an evaluation, and whether it was right, for the pages that show the result.
namespace QuillbayTemplate {

std::string AnswerText(const OptionData& option); // its words, or else its picture's name

// How a question went, as the logic that played it tells.
struct AnsweredQuestionData {
    std::string SubmitVal; // the answers, as they are reported
    std::string RightContent; // all right ones
    std::vector<bool> Results;
    std::optional<float> ReadScore; // of a question that is read aloud
    double GameTime = 0; // in seconds
};

// The two ends of a line.
struct LineSelectShowResultData {
    std::string LeftMsg, RightMsg;

    LineSelectShowResultData() = default;
    explicit LineSelectShowResultData(const std::string& msg); // "left - right"; others leave both empty
};

// The pupil's answer and the right one. Each kind of question fills its own pair.
struct QuestionsAnswerInformationData {
    using Groups = Map<std::string, List<Shared<ClassificationOptionData>>>; // by their titles

    Shared<OptionData> SingleSelectOption, SingleRightOption;
    Groups ClassificationSelectOtion, ClassificationRightOtion;
    List<Shared<OptionData>> PicSortSelectOption, PicSortRightOption;
    List<LineSelectShowResultData> LineSelectSelectOption, LineSelectRightOption;
    List<Shared<OptionData>> ReadingSingleSelectOption, ReadingSingleRightOption; // a null one is no option

    QuestionsAnswerInformationData() = default;
    QuestionsAnswerInformationData(const Shared<DataBase>& data, const AnsweredQuestionData& answer);
};

struct QuestionsResultData {
    int Index = 0; // in the evaluation, from 0
    Shared<DataBase> Data;
    double Duration = 0; // in seconds
    std::vector<bool> IsRights; // of each part that is judged
    QuestionsAnswerInformationData QuestionInformation;

    QuestionsResultData() = default;
    QuestionsResultData(Shared<DataBase> data, const AnsweredQuestionData& answer, int index);

    bool IsWrong() const;
};

}

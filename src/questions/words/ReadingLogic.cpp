#include "questions/words/ReadingLogic.h"

#include "data/QuestionsResultData.h"
#include "engine/core/Log.h"
#include "foundation/Languages.h"
#include "foundation/events/QuillEventName.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

FIELDS(ReadingLogic, SimpleBaseLogic)
ALSO_NAMED(ReadingLogic, EvaReadingLogic)

void ReadingLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    ReadingChoiceData = data.As<QuillbayTemplate::ReadingChoiceData>();
    if (ReadingChoiceData) {
        std::erase_if(ReadingChoiceData->QuestionList, [](const Shared<DataSimple>& question) {
            if (!question->GetAnswer())
                Log::Error(
                    Format("a question about a text is left out: no option is right in \"{0}\"", question->Question));
            return !question->GetAnswer();
        });
    }
    ResetCheckData();
    OpenUI(data);
}

void ReadingLogic::OpenFunUi(int qIndex)
{
    Send(QuillEventName::LiveListenToPicture, std::make_shared<QuillEventIntParams>(qIndex));
}

// ---- Judging

// Once all questions have an answer, each right one reports them anew: the last report is complete.
bool ReadingLogic::CheckResult(int index, Shared<OptionData> optionData)
{
    Tries& tries = tried[index];
    ++tries.all;
    tries.wrong += !optionData->IsAnswer;
    if (!tries.first)
        tries.first = optionData;
    tries.last = optionData;
    if (optionData->IsAnswer && CheckAllOver())
        ReportData();
    return optionData->IsAnswer;
}

bool ReadingLogic::CheckAllOver() const { return tried.size() >= ReadingChoiceData->QuestionList.size(); }

bool ReadingLogic::IsAllRight() const
{
    const auto isRight = [](const auto& question) { return question.second.last->IsAnswer; };
    return CheckAllOver() && std::all_of(tried.begin(), tried.end(), isRight);
}

int ReadingLogic::CalculateStarNum()
{
    if (!CheckAllOver())
        return 0;
    int stars = 0;
    for (const auto& [index, tries] : tried)
        stars += std::max(3 - tries.wrong, 1);
    return stars / int(tried.size());
}

// ---- Reports

std::string ReadingLogic::GetReportCommitContent()
{
    std::vector<std::string> answers;
    for (const auto& [index, tries] : tried)
        answers.push_back(Utils::ReplacePoint(tries.last->Option));
    return Join(answers, ",");
}

Map<std::string, std::string> ReadingLogic::GetSimpleExtra()
{
    int all = 0, wrong = 0;
    for (const auto& [index, tries] : tried) {
        all += tries.all;
        wrong += tries.wrong;
    }
    return { { "cnt", ReportedCount(all) }, { "errCnt", ReportedCount(wrong) } };
}

std::vector<bool> ReadingLogic::GetQuestionResult()
{
    std::vector<bool> results;
    for (const auto& [index, tries] : tried)
        results.push_back(tries.last->IsAnswer);
    return results;
}

std::vector<bool> ReadingLogic::GetFirstResults()
{
    std::vector<bool> results;
    for (const auto& [index, tries] : tried)
        results.push_back(!tries.wrong);
    return results;
}

// One for each question, in the text's order.
std::string ReadingLogic::GetFirstAnswers()
{
    std::vector<std::string> answers;
    for (int i = 0; i < int(ReadingChoiceData->QuestionList.size()); ++i) {
        const Shared<OptionData> first = tried.Contains(i) ? tried[i].first : nullptr;
        answers.push_back(first ? Utils::ReplacePoint(AnswerText(*first)) : "");
    }
    return Join(answers, ",");
}

std::string ReadingLogic::GetRightAnswers(DataSimple&)
{
    std::vector<std::string> answers;
    for (const Shared<DataSimple>& question : ReadingChoiceData->QuestionList)
        answers.push_back(AnswerText(*question->GetAnswer()));
    return Join(answers, ";");
}

}

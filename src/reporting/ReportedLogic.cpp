#include "reporting/ReportedLogic.h"

#include "foundation/Languages.h"
#include "launch/LessonData.h"
#include "launch/SDKReportData.h"
#include "reporting/ClassInDataReport.h"
#include "reporting/DataReport.h"
#include "reporting/PreviewDataReport.h"

namespace QuillbayTemplate {

static std::string AnswerOf(const DataSimple& data) { return data.OfAnswer(&OptionData::Option); }

std::string ReportedLogic::GetRightOptionContent(DataSimple& data)
{
    const List<Shared<DataSimple>> questions = data.GetQuestionList();
    if (questions.empty() || !data.GetAnswer())
        return AnswerOf(data);
    std::string answers;
    for (const Shared<DataSimple>& question : questions)
        answers += AnswerOf(*question) + ";";
    return answers;
}

std::string ReportedLogic::GetAllRightOptionContent(DataSimple& data)
{
    std::vector<std::string> answers;
    for (const Shared<DataSimple>& question : data.GetQuestionList())
        answers.push_back(ReplaceReportPoint(AnswerOf(*question)));
    return answers.empty() ? AnswerOf(data) : Join(answers, ";");
}

int ReportedLogic::GetRightOptionContentCharNum(DataSimple& data)
{
    const std::u16string units = ToUnits(AnswerOf(data));
    if (LessonData::instance().BusinessLanguage != LessonData::Language::Chinese)
        return int(units.size());
    return int(std::count_if(units.begin(), units.end(), [](char16_t c) { return c >= 0x4E00 && c <= 0x9FA5; }));
}

void ReportedLogic::GetRemarks(DataSimple& data, ReportRemarks& remarks)
{
    remarks.Remarks = Given(data.Remarks);
    remarks.QuesionAudio = Given(data.QuestionSound);
    remarks.QuesionImage = Given(data.QuestionImage);
    remarks.EndAudioName = Given(data.EndAudioName);
    remarks.SdkInfo = ToJson(SDKReportData());
}

std::string ReportedLogic::ReplaceReportPoint(const std::string& msg) { return Utils::ReplacePoint(msg); }

float ReportedLogic::GetDimensionVal()
{
    const std::vector<bool> results = GetQuestionResult();
    return std::find(results.begin(), results.end(), false) == results.end() ? 1 : 0;
}

std::string ReportedLogic::GetExtPhrase()
{
    const Map<std::string, std::string> extra = GetExtra();
    return extra.empty() ? "" : ToJson(extra);
}

}

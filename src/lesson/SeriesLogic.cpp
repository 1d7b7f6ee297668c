#include "lesson/SeriesLogic.h"

#include "data/QuestionSeries.h"
#include "engine/core/Log.h"
#include "lesson/LogicMng.h"
#include "reporting/DataReportManager.h"

namespace QuillbayTemplate {

FIELDS(SeriesLogic, QuestionLogicBase)

void SeriesLogic::StartLogic(Shared<DataBase> data)
{
    QuestionLogicBase::StartLogic(data);
    StartIndex = 0;
    series = Begin(data);
    if (!series) {
        Log::Error("an entry is left out: " + std::string(GetClass().Name()) + " cannot play its kind");
        return LogicMng::Instance()->SkipQuestion(data);
    }
    StartNextQuestion();
}

int SeriesLogic::QuestionCount() const { return series ? int(series->GetQuestionList().size()) : 0; }

void SeriesLogic::QuestionSuccess()
{
    if (++series->NowIndex < QuestionCount())
        StartNextQuestion();
    else
        LogicMng::Instance()->QuestionSuccessFunc();
}

QuillbayConstant::FunNowType SeriesLogic::GetQuestionType()
{
    using enum QuillbayConstant::FunNowType;
    if (!series || series->NowIndex == StartIndex)
        return Start;
    return series->NowIndex < QuestionCount() - 1 ? Playing : End;
}

void SeriesLogic::ReportData()
{
    QuestionLogicBase::ReportData();
    DataReportManager::Instance().End(series, this);
}

}

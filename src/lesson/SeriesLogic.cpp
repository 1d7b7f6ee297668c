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
        Log::Error(Format("entry {0} of the lesson is left out: {1} finds no questions of its kind in it",
            LogicMng::Instance()->NowIndex() + 1, GetClass().Name()));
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

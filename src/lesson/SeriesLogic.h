#pragma once
#include "lesson/QuestionLogicBase.h"

namespace QuillbayTemplate {

struct QuestionSeries;

// The base of the logics that go through an entry of several questions: the activities' and the games'.
class SeriesLogic : public QuestionLogicBase {
    HAS_FIELDS
public:
    int StartIndex = 0;

    void StartLogic(Shared<DataBase> data) override;
    virtual void StartNextQuestion() = 0; // the current one
    void QuestionSuccess() override; // it is done: the next one, else what follows in the lesson
    QuillbayConstant::FunNowType GetQuestionType() override; // the current one's place among them
    void ReportData() override;

    const Shared<QuestionSeries>& Series() const { return series; }

protected:
    virtual Shared<QuestionSeries> Begin(Shared<DataBase> entry)
        = 0; // at its first question; null when it is of another kind
    int QuestionCount() const;

    Shared<QuestionSeries> series;
};

}

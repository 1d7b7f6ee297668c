#pragma once
#include "engine/core/Callback.h"
#include "foundation/Constants.h"

namespace QuillbayTemplate {

struct QuillAIBase;

// Where the lesson stands, for the records.
struct ReportedLesson {
    int NowIndex = 0; // of the entry that is played, from 0
    bool IsLastQuestion = false; // false for a lesson of which something was left out
    int QuestionNum = 0; // as pupils and teachers count
    int CourseNum = 0;
    Shared<QuillAIBase> Current;

    // An evaluation: its kind, and whether its questions are new ones, tried again or only looked at.
    QuillbayConstant::EvaluationType EvaluationType {};
    QuillbayConstant::EvaAnswerQuestionType AnswerQuestionType {};

    static inline Callback<ReportedLesson()> Now; // the lesson loop answers
};

}

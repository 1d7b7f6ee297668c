#pragma once
#include "data/EvaluationData.h"
#include "data/LessonConfig.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

// An evaluation is a tree of small lessons; which one comes next depends on the answers.
class EvaluationMgr : public GearLib::Singleton<EvaluationMgr> {
public:
    QuillbayTemplate::EvaRemoteData EvaRemoteData;
    QuillbayConstant::EvaAnswerQuestionType AnswerQuestionType {};
    Map<int64_t, Shared<QuillAIContainer>> TreeNodeDic; // the lessons, by node
    int64_t NowUseTreeId = 0;

    Shared<QuillAIContainer> NowUseQuillAiContainer() const { return TreeNodeDic.ValueOr(NowUseTreeId); }
};

}

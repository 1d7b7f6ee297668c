#include "questions/fun/aloud/FunSecondReadFollowBase.h"

#include "questions/fun/FunLogicBase.h"

namespace QuillbayTemplate {

FIELDS(FunSecondReadFollowBase, ReadFollowBase)

FunSecondReadFollowBase::FunSecondReadFollowBase()
{
    customRecordTime = 10;
    repeated = Heard::Answer;
}

void FunSecondReadFollowBase::ReadOver()
{
    ThisQIsOver = true;
    QuestionSuccess();
}

bool FunSecondReadFollowBase::IsFirst() const
{
    return FunLogic()->GetQuestionType() == QuillbayConstant::FunNowType::Start;
}

}

#include "questions/fun/aloud/FunSecondReadFollowBase.h"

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

}

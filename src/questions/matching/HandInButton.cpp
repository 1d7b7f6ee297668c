#include "questions/matching/HandInButton.h"

#include "lesson/QSimpleBaseUI.h"
#include "questions/matching/ConfirmLogic.h"

namespace QuillbayTemplate {

FIELDS(HandInButton, Button)

static const HandsIn& AnswerOn(QSimpleBaseUI& screen) { return dynamic_cast<const HandsIn&>(screen); }

void HandInButton::Check() { GetNode().SetShown(AnswerOn(*GetNode().GetAbove<QSimpleBaseUI>()).IsAnswered()); }

void HandInButton::Click()
{
    const Ptr<QSimpleBaseUI> screen = GetNode().GetAbove<QSimpleBaseUI>();
    if (!screen->IsCanCtrl || !AnswerOn(*screen).IsAnswered())
        return;
    screen->IsCanCtrl = false;
    screen->ThisQIsOver = true;
    screen->StopSoundPlay();
    const Ptr<ConfirmLogic> logic = screen->SimpleLogic.As<ConfirmLogic>();
    AnswerOn(*screen).WriteDown(*logic);
    logic->QuestionSuccess();
    screen->QuestionSuccess();
}

}

#include "lesson/SlidingStage.h"

#include "engine/graphics/Font.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/SeriesUI.h"
#include "screens/animation/Motions.h"
#include "screens/dialogs/LoadingMaskMgr.h"
#include "screens/stack/UIHelp.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

FIELDS(SlidingStage, QuestionStage)
FIELDS(QuestionGameMgr, SlidingStage)
ALSO_NAMED(QuestionGameMgr, QuestionFunMgr)

void SlidingStage::Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data)
{
    next->GetNode().ResetPlace();
    next.As<QuestionBaseUI>()->InitUI(data);
}

Task<> SlidingStage::Translate(Ptr<BaseUI> previous, Ptr<BaseUI> screen)
{
    const Ptr<QuestionBaseUI> next = screen.As<QuestionBaseUI>(), current = previous.As<QuestionBaseUI>();
    if (current == next) {
        next->OnStart();
        co_return;
    }
    if (!current)
        Font::ReadAll(); // while there is nothing to be seen
    if (current && !current->IsNeedStayInStack()) {
        if (const auto before = current->GetNowShowUI().As<QSimpleBaseUI>()) {
            before->IsCanCtrl = false; // an answer would count for the next question
            before->OnClose(); // what it is still doing ends, or that would count for the next question, too
        }
    }
    const CancelToken token = next->Ct();
    co_await AwaitPictures(&next->GetNode(), {});
    if (token.IsCancelled()) { // the lesson went on without it
        if (current)
            Leave(current, next);
        co_return;
    }
    Arrange(current, next);
    const Seconds pause = current ? current->PauseAfter() : PauseAtFirst();
    if (current) {
        Leave(current, next);
        co_await next->MoveIn(current);
    } else {
        FadeIn(next->GetNode());
        co_await next->Until([] { return XVoice::Instance().AudioDataBack(); });
    }
    co_await next->Delay(pause);
    co_await UIUtil::CheckMaskIsClose();
    next->OnStart();
    Started();
}

void SlidingStage::FunTranslateSimpleUi(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next)
{
    current->MoveOut(next);
}

Task<> SlidingStage::Leave(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next)
{
    if (current->IsNeedStayInStack()) // for the questions inside it
        co_return;
    co_await current->MoveOut(next);
    UIHelp::Close(current);
}

bool QuestionGameMgr::Takes(BaseUI& next) const { return dynamic_cast<SeriesUI*>(&next); }

}

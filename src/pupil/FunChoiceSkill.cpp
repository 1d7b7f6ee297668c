#include "lesson/SimpleBaseLogic.h"
#include "pupil/ChoosingSkill.h"
#include "pupil/WritingSkill.h"
#include "questions/fun/FunSingleWordCtrl.h"
#include "questions/fun/FunWriteFollowPanel.h"
#include "questions/fun/QwItemBase.h"
#include "questions/writing/WriteFollowUi.h"

namespace QuillbayTemplate {

// Things come, go and swim: the pupil tries until it has hit one.
static Task<> ChooseInTheGame(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<FunChoiceUI> page = screen.As<FunChoiceUI>();
    const Shared<DataSimple> question = page->SimpleData;
    const Ptr<SimpleBaseLogic> logic = page->SimpleLogic;
    const int before = logic->GetClickNum();
    while (page && !page->ThisQIsOver && page->SimpleData == question && logic->GetClickNum() == before) {
        if (page.As<FunSingleWordCtrl>())
            co_await Choose(pupil, page, rightly);
        for (const Ptr<QwItemBase>& item : page->GetNode().AllBelow<QwItemBase>()) {
            if (item->OptionData && item->OptionData->IsAnswer == rightly) {
                co_await pupil->Tap(item->MainBody);
                break;
            }
        }
        co_await NextFrame();
    }
}
static const Pupil::Learns choosing(FunChoiceUI::ThisClass(), &ChooseInTheGame);

static Task<> WriteOnStage(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    return Write(pupil, screen.As<FunWriteFollowPanel>()->funWriteFollow, rightly);
}
static const Pupil::Learns writing(FunWriteFollowPanel::ThisClass(), &WriteOnStage);

}

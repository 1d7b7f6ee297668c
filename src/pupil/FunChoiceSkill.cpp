#include "engine/ui/Camera.h"
#include "engine/ui/Pointer.h"
#include "lesson/OptionCard.h"
#include "lesson/SimpleBaseLogic.h"
#include "pupil/WritingSkill.h"
#include "questions/fun/FunSingleWordCtrl.h"
#include "questions/fun/FunWriteFollowPanel.h"
#include "questions/fun/QwItemBase.h"
#include "questions/writing/WriteFollowUi.h"

namespace QuillbayTemplate {

static Ptr<Node> BodyOf(const QwItemBase& thing) { return thing.MainBody; }
static Ptr<Node> BodyOf(const OptionCard& card) { return &card.GetNode(); }

// One of them, once a finger would touch it.
template<class Item>
static Ptr<Node> FindOption(const FunChoiceUI& page, bool isRight)
{
    for (const Ptr<Item>& item : page.GetNode().AllBelow<Item>()) {
        if (!item->OptionData || item->OptionData->IsAnswer != isRight)
            continue;
        const Ptr<Node> body = BodyOf(*item), hit = Pointer::Under(Camera::PixelOf(*body));
        if (hit && hit->template GetAbove<Item>() == item)
            return body;
    }
    return nullptr;
}

// Things come, go and swim: the pupil tries until it has hit one.
static Task<> ChooseInTheGame(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<FunChoiceUI> page = screen.As<FunChoiceUI>();
    const Shared<DataSimple> question = page->SimpleData;
    const Ptr<SimpleBaseLogic> logic = page->SimpleLogic;
    const int before = logic->GetClickNum();
    if (!rightly && question->OptionDataList.size() == 1) // nothing can be wrong
        co_return;
    while (page && !page->ThisQIsOver && page->SimpleData == question && logic->GetClickNum() == before) {
        const Ptr<Node> thing = FindOption<QwItemBase>(*page, rightly), card = FindOption<OptionCard>(*page, rightly);
        if (thing || card)
            co_await pupil->Tap(thing ? thing : card);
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

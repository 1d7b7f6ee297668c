#include "engine/ui/Button.h"
#include "lesson/NextBtnNode.h"
#include "lesson/OptionCard.h"
#include "pupil/Pupil.h"
#include "questions/words/LeadWordUI.h"
#include "questions/words/PowerPointUI.h"
#include "questions/words/WordCardUI.h"
#include "questions/words/WordSwitchCardUI.h"

namespace QuillbayTemplate {

// The pair that is asked for.
static Task<> ChooseOfTwo(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const List<Ptr<OptionCard>> cards = screen->GetNode().AllBelow<OptionCard>();
    for (size_t i = cards.size(); i-- > 0;) {
        if (cards[i]->OptionData->IsAnswer != rightly)
            continue;
        co_await pupil->Tap(&cards[i]->GetNode());
        co_return;
    }
}
static const Pupil::Learns pairs(WordCardUI::ThisClass(), &ChooseOfTwo);

// ---- Where nothing can be wrong

static Task<> TurnAll(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<WordSwitchCardUI> cards = screen.As<WordSwitchCardUI>();
    for (const Ptr<SwitchItem> card : cards->GetNode().AllBelow<SwitchItem>())
        co_await pupil->Tap(&card->GetNode());
    co_await Delay(2s);
    if (rightly)
        co_await pupil->Tap(&cards->Next->NextBtn->GetNode());
}
static const Pupil::Learns turning(WordSwitchCardUI::ThisClass(), &TurnAll);

static Task<> LookAtAll(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<PowerPointUI> slides = screen.As<PowerPointUI>();
    while (rightly && slides && !slides->ThisQIsOver) {
        co_await Until([slides] { return slides->Next->interactable; });
        co_await pupil->Tap(&slides->Next->GetNode());
    }
}
static const Pupil::Learns looking(PowerPointUI::ThisClass(), &LookAtAll);

static const Pupil::Learns listening(LeadWordUI::ThisClass(), &Watch);

}

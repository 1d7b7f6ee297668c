#include "engine/ui/Button.h"
#include "pupil/SpeakingSkill.h"
#include "questions/cards/FlashCardReadFollowUI.h"
#include "questions/cards/PreviewFlashCardIntensifyUI.h"
#include "questions/cards/PreviewFlashCardUI.h"
#include "questions/cards/PreviewItemCtrl.h"
#include "questions/cards/StrengthenItemCtrl.h"

namespace QuillbayTemplate {

static bool CanPress(const Ptr<Button>& button) { return button && button->IsActive() && button->IsInteractable(); }

// Reads the card aloud, if that is wanted, and waits until it has been judged.
static Task<> ReadCard(Ptr<Pupil> pupil, Ptr<FlashCardReadFollowUI> card)
{
    if (!card->StartRecordBtn->IsActive())
        co_return;
    const auto mayPress = [button = card->StartRecordBtn] { return CanPress(button); };
    const Seconds time = GetReadyToSpeak(card);
    co_await pupil->Tap(&card->StartRecordBtn->GetNode());
    co_await Delay(time);
    co_await Until(mayPress);
    co_await pupil->Tap(&card->StartRecordBtn->GetNode());
    co_await Delay(1s);
    co_await Until(mayPress);
}

// One card after the other: from the table, or as they come by themselves.
static Task<> LookAtCards(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<PreviewFlashCardUI> cards = screen.As<PreviewFlashCardUI>();
    const Ptr<FlashCardReadFollowUI> card = cards->FlashCardReadFollow;
    while (cards && !cards->ThisQIsOver) {
        if (CanPress(card->StopThisQuestionBtn)) {
            co_await Delay(3s);
            co_await ReadCard(pupil, card);
            co_await pupil->Tap(&card->StopThisQuestionBtn->GetNode());
            if (!rightly)
                co_return;
        }
        for (const Ptr<PreviewItemCtrl> item : cards->GetNode().AllBelow<PreviewItemCtrl>()) {
            if (item && item->IsActive() && item->Data) {
                co_await pupil->Tap(&item->GetNode());
                break;
            }
        }
        co_await Delay(1s);
    }
}
static const Pupil::Learns looking(PreviewFlashCardUI::ThisClass(), &LookAtCards);

// Each picture to its word; wrongly, to another one.
static Task<> PairCards(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    while (screen && !screen->ThisQIsOver) {
        const auto items = screen->GetNode().AllBelow<StrengthenItemCtrl>();
        if (!rightly && items.size() == 2) // there is nothing to mistake
            co_return;
        for (size_t i = 0; i + 1 < items.size(); ++i) {
            const Ptr<StrengthenItemCtrl> item = items[i];
            const auto other = std::find_if(items.begin() + i + 1, items.end(),
                [&](const auto& next) { return item->Data && next->Data && (next->Data == item->Data) == rightly; });
            if (other == items.end() || !item->CanvasGroup->interactable)
                continue;
            co_await pupil->Drag(&item->GetNode(), &(*other)->GetNode());
            if (!rightly)
                co_return;
            break;
        }
        co_await Delay(1s);
    }
}
static const Pupil::Learns pairing(PreviewFlashCardIntensifyUI::ThisClass(), &PairCards);

}

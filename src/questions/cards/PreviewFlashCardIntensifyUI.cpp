/*
 * Plays a game of pairs: each card of a page lies on the table twice, as picture and as word, and
 * dropping one near the other pairs them. BeginDragItem lets a single item be held; CheckResult
 * frees it, looks for its partner and either sends it back or closes both. The pair that empties a
 * page deals the next one or ends the game. Taking an item stops the hand, and dropping it starts
 * the wait for the hand anew.
 */
#include "questions/cards/PreviewFlashCardIntensifyUI.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"
#include "questions/cards/CardFace.h"
#include "questions/cards/StrengthenItemCtrl.h"
#include "reporting/PreviewReport.h"
#include "screens/Random.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(PreviewFlashCardIntensifyUI, FlashCardUI, ItemHoleList, CheckSuccessDis)

void PreviewFlashCardIntensifyUI::Build()
{
    // This has to be set before the base class builds, because that reads the spines of the hand
    // and the feast from it.
    GameResData = Settings<FlashCardStrengthenData>();
    FlashCardUI::Build();
    SpliteQuestionList(3);
    ItemParent->SetShown(false);
    held = nullptr;
    DragNum.Clear();
    GuideTimes = 0;
}

Task<> PreviewFlashCardIntensifyUI::PlayStartAudio()
{
    if (!NowPage())
        co_return co_await PlayOverAni();
    co_await PlayUISound(GameResData->StartAudio);
    ItemParent->SetShown(true);
    InitItemUI();
    PlayGuideAni();
    IsCanCtrl = true;
}

void PreviewFlashCardIntensifyUI::InitItemUI()
{
    PlayUISound(GameResData->ShowCardAudio);
    const Page cards = *NowPage();
    const List<Ptr<Node>> holes = RandomHelper::Shuffle(ItemHoleList);
    ShowItemList = Utils::AddChildrenInLayoutGroup<StrengthenItemCtrl>(ItemParent, Item, int(cards.size()) * 2);
    // Two items in a row share a card, the even one with the picture: items 2 and 3 are the
    // picture and word of card 1. The holes are shuffled, and there must be at least as many as
    // items, since the index isn't checked.
    for (size_t i = 0; i < ShowItemList.size(); ++i)
        ShowItemList[i]->InitUI({ cards[i / 2], i % 2 == 0 }, holes[i], this);
}

Ptr<StrengthenItemCtrl> PreviewFlashCardIntensifyUI::PartnerOf(Ptr<StrengthenItemCtrl> item, float distance) const
{
    const Vec2 place = item->GetNode().LocalPosition().XY();
    for (const Ptr<StrengthenItemCtrl>& other : ShowItemList) {
        // The item must still have its Data. Without it, items that were paired earlier, whose
        // Data is empty too, would match.
        if (other != item && other->Data == item->Data
            && (other->GetNode().LocalPosition().XY() - place).Length() <= distance)
            return other;
    }
    return nullptr;
}

// Of two cards that look the same, nobody can tell which one is meant: where either would do, they change their parts.
void PreviewFlashCardIntensifyUI::ChangeParts(Ptr<StrengthenItemCtrl> item)
{
    const Vec3 place = item->GetNode().LocalPosition();
    for (const Ptr<StrengthenItemCtrl>& other : ShowItemList) {
        const bool isNear = (other->GetNode().LocalPosition() - place).XY().Length() <= CheckSuccessDis;
        if (other == item || !isNear || !other->CanvasGroup->interactable)
            continue;
        // Say the picture of card 1 lands by the word of card 2, and the picture of card 2 looks
        // the same. The two pictures then swap Data, and the dropped one fits. The second round
        // tries the same with the parts of the dropped and the met card reversed.
        for (const auto& [card, met] : { std::pair(item, other), { other, item } }) {
            const Ptr<StrengthenItemCtrl> meant = PartnerOf(met, 1e9f);
            if (meant && meant->Face->Seen() == card->Face->Seen())
                return std::swap(meant->Data, card->Data);
        }
    }
}

bool PreviewFlashCardIntensifyUI::BeginDragItem(Ptr<StrengthenItemCtrl> item)
{
    if (held)
        return false;
    held = item;
    CancelGuide();
    return true;
}

Task<> PreviewFlashCardIntensifyUI::CheckResult(Ptr<StrengthenItemCtrl> item)
{
    held = nullptr;
    PlayGuideAni();
    if (!PartnerOf(item, CheckSuccessDis))
        ChangeParts(item);
    // Read only after ChangeParts, which may have given the item another card. The count, the
    // report and SetDone must all be about that one.
    const Shared<DataGameQuestion> card = item->Data;
    const Ptr<StrengthenItemCtrl> partner = PartnerOf(item, CheckSuccessDis);
    // Misses count too, so a pair made after two misses is reported with 3.
    const int drops = ++DragNum[card];
    if (!partner) {
        item->backToOwnPos();
        co_return;
    }
    QuillDebug::Log("埋点-- MakePair");
    PreviewReport::ReportData(QuillbayConstant::PreviewEventName::MakePair, MakePair(drops));
    // Locked before the first wait, so that neither can be dragged, or picked by the hand, while
    // the two close.
    item->CanvasGroup->interactable = partner->CanvasGroup->interactable = false;
    const Page* const page = NowPage();
    SetDone(card);
    // NowPage moves on, or becomes null, as soon as the last card of a page is done, so comparing
    // it from before and after SetDone shows whether this pair was the last.
    const bool isPageOver = NowPage() != page;

    co_await MoveTo(&item->GetNode(), partner->GetNode().LocalPosition(), 0.2s)->End(Ct());
    PlayUISound(GameResData.As<FlashCardStrengthenData>()->CardMateAudio);
    item->PlayCloseAni();
    co_await partner->PlayCloseAni();
    co_await EndOfFrame();
    if (!isPageOver)
        co_return;
    if (NowPage())
        InitItemUI();
    else
        co_await PlayOverAni();
}

// The first time the hand leads from one to the other; later the two only shake.
Task<> PreviewFlashCardIntensifyUI::ShowTheWay()
{
    List<Ptr<StrengthenItemCtrl>> left = ShowItemList;
    std::erase_if(left, [](const auto& item) { return !item->Data || !item->CanvasGroup->interactable; });
    if (left.empty())
        co_return;
    const Ptr<StrengthenItemCtrl> item = AnyOf(left);
    const Ptr<StrengthenItemCtrl> partner = PartnerOf(item, 1e9f);
    if (!partner)
        co_return QuillDebug::LogWarning("找不到对应的答案引导结束");
    item->PlayShakeAni();
    Task<> shake = partner->PlayShakeAni();
    if (++GuideTimes == 1)
        co_await LeadHand(&item->GetNode(), &partner->GetNode());
    co_await std::move(shake);
}

}

/*
 * Deals the cards into pages, keeps track of which are done, and lets a hand show the way after
 * five idle seconds. A game fills the pages with SpliteQuestionList, empties places with SetDone
 * and asks NowPage what is left. The hand runs in an endless loop that ends through guiding, so
 * each new start first cancels the loop before it. PlayOverAni sets ThisQIsOver, and from then on
 * PlayGuideAni starts no hand.
 */
#include "questions/cards/FlashCardUI.h"

#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"
#include "questions/games/GameFigure.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(FlashCardUI, GameSecondBaseUI, ItemParent, Item, Hand, LeftCaiDai)

void FlashCardUI::Build()
{
    LoadPictures();
    Hand->Init(GameResData->GuideSpine, this);
    LeftCaiDai->Init(GameResData->GameSuccessSpine, this);
    LeftCaiDai->GetNode().SetShown(false);
    CancelGuide();
}

void FlashCardUI::WhenDisabled()
{
    CancelGuide();
    GameSecondBaseUI::WhenDisabled();
}

// ---- The cards

void FlashCardUI::SpliteQuestionList(size_t cardsOfAPage)
{
    AllCardDataList.clear();
    for (const Shared<DataGameQuestion>& card : DataGameBase->QuestionList) {
        // A page is opened only when a card is there to go into it, so none begins empty: seven
        // cards at five a page give pages of five and two.
        if (AllCardDataList.empty() || AllCardDataList.back().size() == cardsOfAPage)
            AllCardDataList.emplace_back();
        AllCardDataList.back().push_back(card);
    }
}

const FlashCardUI::Page* FlashCardUI::NowPage() const
{
    for (const Page& page : AllCardDataList) {
        if (std::any_of(page.begin(), page.end(), [](const auto& card) { return bool(card); }))
            return &page;
    }
    return nullptr;
}

void FlashCardUI::SetDone(const Shared<DataGameQuestion>& card)
{
    for (Page& page : AllCardDataList)
        std::replace(page.begin(), page.end(), card, Shared<DataGameQuestion>());
}

// ---- The hand

void FlashCardUI::PlayGuideAni()
{
    CancelGuide();
    if (ThisQIsOver)
        return;
    Guide(guiding.Renew(Ct()));
}

void FlashCardUI::CancelGuide()
{
    guiding.Cancel();
    Tween::KillAll(Hand->GetNode());
    Hand->GetNode().SetShown(false);
}

void FlashCardUI::OnPointerClick(const PointerEvent&)
{
    QuillDebug::Log("点击UI");
    if (MayGuide())
        PlayGuideAni();
}

Task<> FlashCardUI::Guide(CancelToken now)
{
    for (;;) {
        co_await engine::Delay(5s, now);
        co_await ShowTheWay();
        // The guide may have been cancelled during ShowTheWay. The hand may then belong to a newer
        // loop, which this one must not hide.
        if (now.IsCancelled())
            co_return;
        Hand->GetNode().SetShown(false);
    }
}

Task<> FlashCardUI::ShowHand(Ptr<Node> place)
{
    Hand->GetNode().SetRootPosition(place->RootPosition());
    Hand->GetNode().SetShown(true);
    co_await Hand->PlayStartAni();
}

Task<> FlashCardUI::LeadHand(Ptr<Node> place, Ptr<Node> towards)
{
    co_await ShowHand(place);
    const Ptr<Node> hand = &Hand->GetNode();
    const Vec3 way = hand->Parent()->ToLocal(towards->RootPosition()) - hand->LocalPosition();
    // The hand goes 200 units whatever the distance: a way of (300, 400) is 500 long, so the
    // factor is 0.4 and the step (120, 160). The lower bound of 1 prevents a division by zero.
    MoveTo(hand, hand->LocalPosition() + way * (200 / std::max(way.Length(), 1.f)), 0.5s);
    co_await Delay(0.5s);
}

// ---- The end

Task<> FlashCardUI::PlayOverAni()
{
    if (std::exchange(ThisQIsOver, true))
        co_return;
    CancelGuide();
    Task<> sound = PlayAudio(GameResData->GameSuccessAudio);
    LeftCaiDai->GetNode().SetShown(true);
    co_await LeftCaiDai->PlayStartAni();
    if (!LeftCaiDai->IsUseSpine)
        co_await std::move(sound);
    SoundManager::Instance().StopQuestionSound();
    FinishGame();
}

}

#pragma once
#include "data/FlashCardData.h"
#include "engine/ui/Pointer.h"
#include "questions/games/GameSecondBaseUI.h"

namespace QuillbayTemplate {

class GameFigure;

// What the games with flash cards share: the cards lie on the table page by page, a hand shows the way when nobody acts
// for some time, and there is a feast when all cards are done.
class FlashCardUI : public GameSecondBaseUI, public TakesClicks {
    HAS_FIELDS
public:
    Ptr<Node> ItemParent, Item; // holds the cards of a page; the original of one
    Ptr<GameFigure> Hand;
    Ptr<GameFigure> LeftCaiDai; // the feast

    void PlayGuideAni(); // from now on, whenever nothing has happened for some time
    void CancelGuide();
    void OnPointerClick(const PointerEvent&) override; // beside the cards
    void WhenDisabled() override;

protected:
    using Page = List<Shared<DataGameQuestion>>; // a card that is done leaves its place empty

    void Build() override;
    void SpliteQuestionList(size_t cardsOfAPage);
    const Page* NowPage() const; // the first with cards left; null when all are done
    void SetDone(const Shared<DataGameQuestion>& card);

    virtual Task<> ShowTheWay() = 0; // the hand is there to be used
    virtual bool MayGuide() const { return true; }
    Task<> ShowHand(Ptr<Node> place); // the hand taps on a place
    Task<> LeadHand(Ptr<Node> place, Ptr<Node> towards); // the hand shows what to drag where
    Task<> PlayOverAni(); // in the end the lesson goes on

    Shared<FlashCardSettings> GameResData;

private:
    Task<> Guide(CancelToken now);

    List<Page> AllCardDataList;
    CancelSource guiding;
};

}

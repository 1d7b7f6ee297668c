#pragma once
#include "engine/ui/LayoutGroup.h"
#include "questions/games/GameSecondBaseUI.h"
#include "questions/memory/CardSpintImg.h"

namespace QuillbayTemplate {

class CradGameLogic;

// The memory game: of each word there are two cards, which are opened two at a time. A pair is gone, others shut again.
class MemoryGameUI : public GameSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<LayoutGroup> CardsView; // places the cards; from the first tap on they lie where they are
    Ptr<Node> Card; // the original
    List<Ptr<GameFigure>> endSpineGame; // the feast

    bool isCanPlayerClick = false; // never while two are open
    List<Ptr<CardSpintImg>> FaceCards; // open now

    // In seconds: an animation of the start of one of the game's figures; 0 when there is none.
    float AniTime(Ptr<SpineAniPlayCtrl> skeleton, int index, int spineIndex) const;

protected:
    void Build() override;
    virtual const char* LogicName() const = 0;
    const QuillbayTemplate::CardData& CardData() const { return settings->CardData; }
    void Deal(const List<Shared<OptionData>>& options, size_t most = SIZE_MAX);
    List<Ptr<CardSpintImg>> ShutCards() const;

    virtual void Touched() { } // the pupil acts
    virtual void Opened(const char*) { } // the pupil may go on: a card has been heard, or two are done with
    virtual void BothHeard() { } // now they are judged
    virtual void Paired(Shared<OptionData>) { }
    virtual Task<> TurnBack(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second) = 0;
    virtual Task<> AllPaired() = 0;

    bool IsLastPair() const { return curCardCouples == winCardCouples; }
    Task<> GameAllOver();
    virtual Shared<OverPanel> MakeOverPanel() const;

    Ptr<CradGameLogic> curLogic;

private:
    Shared<CardGameEventData> settings;

    Task<> CardOnClick(Ptr<CardSpintImg> card);
    Task<> JugdeTwoCards();
    Task<> Match(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second);
    Task<> Fail(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second);
    void LogCounts() const;
    void ShowFeast(bool isShown);
    Task<> PlayFeast();

    int winCardCouples = 0, curCardCouples = 0; // pairs, and those that were found
    int continuous = 0; // found one after the other
    Map<std::string, int> ContentFailureCouples; // by the word of the first card
};

}

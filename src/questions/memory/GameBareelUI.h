#pragma once
#include "questions/memory/MemoryGameUI.h"

namespace QuillbayTemplate {

class GameResLoadPanel;

// Barrels with words in them, a round for each question. Two that don't match are knocked away. While nobody opens one,
// they remind of themselves.
class GameBareelUI final : public MemoryGameUI {
    HAS_FIELDS
public:
    Ptr<GameResLoadPanel> Panel;
    Ptr<GameFigure> BgSpineItem; // in the background, if the game has one

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override;
    Task<> PlayStemAudio() override { co_return; }
    void WhenDisabled() override;

protected:
    void Build() override;
    const char* LogicName() const override { return "GameBareelUILogic"; }
    void Touched() override;
    void Opened() override { OpenTimer(); }
    void Paired(Shared<OptionData> pair) override;
    Task<> TurnBack(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second) override;
    Task<> AllPaired() override;

private:
    bool NextGroup(); // false when all rounds are over
    Task<> StartRound();
    void OpenTimer() { Idle(idling.Renew(Ct())); }
    Task<> Idle(CancelToken now);

    Shared<DataSimple> CurData; // the round's question
    CancelSource idling;
};

}

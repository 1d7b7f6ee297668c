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
    Ptr<Image> BgPic; // the background of a game that has no container around it
    Ptr<GameFigure> BgSpineItem; // in the background, if the game has one

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override;
    Task<> PlayStemAudio() override { co_return; }
    void WhenDisabled() override;
    void EndGame(int) { QuestionSuccess(); } // without a panel

protected:
    void Build() override;
    const char* LogicName() const override { return "GameBareelUILogic"; }
    void Touched() override;
    void Opened(const char* why) override { OpenTimer(why); }
    void BothHeard() override { ClearTimer("读完之后，清一下计时器"); }
    void Paired(Shared<OptionData> pair) override;
    Task<> TurnBack(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second) override;
    Task<> AllPaired() override;

private:
    bool NextGroup(); // false when all rounds are over
    Task<> StartRound();
    void OpenTimer(const char* why);
    void ClearTimer(const char* why);
    Task<> Idle(CancelToken now);

    Shared<DataSimple> CurData; // the round's question
    CancelSource idling;
};

}

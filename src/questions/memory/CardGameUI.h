#pragma once
#include "foundation/UIName.h"
#include "questions/memory/MemoryGameUI.h"

namespace QuillbayTemplate {

// Cards that lie face down: one deal, of four pairs at most.
class CardGameUI final : public MemoryGameUI {
    HAS_FIELDS
public:
    Task<> PlayStartAudio() override;
    Task<> EndGame(int starNum); // with the stars that it has earned, whatever is said, and without a panel

protected:
    void Build() override;
    const char* LogicName() const override { return "CradGameLogic"; }
    Task<> TurnBack(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second) override;
    Task<> AllPaired() override { return GameAllOver(); }
    Shared<OverPanel> MakeOverPanel() const override;
    std::string GameOverUIName() const override { return UIName::GameCardOverTip; }
};

}

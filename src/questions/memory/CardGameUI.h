#pragma once
#include "questions/memory/MemoryGameUI.h"

namespace QuillbayTemplate {

// Cards that lie face down: one deal, of four pairs at most.
class CardGameUI final : public MemoryGameUI {
    HAS_FIELDS
public:
    Task<> PlayStartAudio() override;

protected:
    void Build() override;
    const char* LogicName() const override { return "CradGameLogic"; }
    Task<> TurnBack(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second) override;
    Task<> AllPaired() override { return GameAllOver(); }
    Shared<OverPanel> MakeOverPanel() const override;
};

}

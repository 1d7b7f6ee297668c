#include "questions/memory/CardGameUI.h"

#include "questions/memory/MemoryLogics.h"

namespace QuillbayTemplate {

FIELDS(CardGameUI, MemoryGameUI)

void CardGameUI::Build()
{
    MemoryGameUI::Build();
    Deal(SimpleData->OptionDataList, 4);
    if (ShutCards().empty())
        throw std::runtime_error("there are no cards to turn");
}

Task<> CardGameUI::PlayStartAudio()
{
    if (!std::exchange(isPlayedAgain, false)) { // else the music goes on
        PlayMusic(CardData().BgAudio);
        co_await MemoryGameUI::PlayStartAudio();
    }
    IsCanCtrl = isCanPlayerClick = true;
}

Task<> CardGameUI::EndGame(int)
{
    const int stars = CradGameLogic::GetStarNum(curLogic->failureCardCouples);
    co_await PlaySuccessSound();
    PlayGoodAudio(stars);
    co_await PlayStarUI(stars);
    QuestionSuccess();
}

// Two cards that don't match can be looked at for a moment.
Task<> CardGameUI::TurnBack(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second)
{
    co_await Delay(0.5s);
    co_await All(first->SetRecover(), second->SetRecover());
}

Shared<OverPanel> CardGameUI::MakeOverPanel() const
{
    const Shared<OverPanel> panel = MemoryGameUI::MakeOverPanel();
    if (const Shared<OverPanel>& own = CardData().overPanel) {
        panel->BgPanel = own->BgPanel;
        panel->LeftPanel = own->LeftPanel;
        panel->RightPanel = own->RightPanel;
    }
    panel->ScoreNum
        = Format("<size=78><color=#D65F0D>本次得分</color></size>\n<size=102><color=#ED7306>{0}</color></size>",
            curLogic->Score);
    return panel;
}

}

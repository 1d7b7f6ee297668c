#include "questions/memory/MemoryGameUI.h"

#include "engine/ui/Button.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "questions/memory/MemoryLogics.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(MemoryGameUI, GameSecondBaseUI, CardsView, Card, endSpineGame)

void MemoryGameUI::Build()
{
    settings = Settings<CardGameEventData>();
    curLogic = LogicMng::Instance()->FindLogic(LogicName()).As<CradGameLogic>();
    if (!isPlayedAgain) // the reports go on counting
        curLogic->Begin(SimpleData);
    curLogic->Score = 0;
    for (const Ptr<GameFigure>& figure : endSpineGame)
        figure->Init(CardData().EndLook(), this);
}

void MemoryGameUI::Deal(const List<Shared<OptionData>>& options, size_t most)
{
    ShowFeast(false);
    FaceCards.clear();
    isCanPlayerClick = false;
    CardsView->GetNode().DestroyChildren();
    CardsView->SetOn(true);

    List<Shared<OptionData>> cards;
    for (const Shared<OptionData>& option : options) {
        if (cards.size() / 2 < most)
            cards.insert(cards.end(), 2, option);
    }
    winCardCouples = int(cards.size() / 2);
    curCardCouples = continuous = curLogic->failureCardCouples = 0;
    for (const Shared<OptionData>& option : RandomHelper::Shuffle(cards)) {
        const Ptr<CardSpintImg> card = Card->Clone(&CardsView->GetNode())->Get<CardSpintImg>();
        card->InitCard(option, CardData(), this);
        card->cardBtn->click.Add(On(this, [this, card] { CardOnClick(card); }));
    }
}

List<Ptr<CardSpintImg>> MemoryGameUI::ShutCards() const
{
    List<Ptr<CardSpintImg>> cards = CardsView->GetNode().AllBelow<CardSpintImg>();
    std::erase_if(cards, [](const Ptr<CardSpintImg>& card) { return card->isFrontImg; });
    return cards;
}

// ---- A try

Task<> MemoryGameUI::CardOnClick(Ptr<CardSpintImg> card)
{
    if (!isCanPlayerClick)
        co_return;
    CardsView->SetOn(false);
    Touched();
    if (card->isFrontImg) {
        co_await card->SayAgain();
    } else {
        FaceCards.push_back(card);
        const bool isSecond = FaceCards.size() == 2;
        isCanPlayerClick = !isSecond;
        co_await card->SetFanPai();
        if (isSecond) {
            BothHeard();
            co_return co_await JugdeTwoCards();
        }
    }
    if (isCanPlayerClick)
        Opened("启动 读完之后");
}

Task<> MemoryGameUI::JugdeTwoCards()
{
    const Ptr<CardSpintImg> first = FaceCards[0], second = FaceCards[1];
    if (first->BelongsTo(*second)) {
        co_await Match(first, second);
        if (IsLastPair()) {
            LogCounts();
            co_return co_await AllPaired();
        }
    } else {
        co_await Fail(first, second);
    }
    FaceCards.clear();
    isCanPlayerClick = true;
    Opened("启动 新一轮");
}

Task<> MemoryGameUI::Match(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second)
{
    QuillDebug::Log("successful......");
    ++curCardCouples;
    curLogic->Score += ++continuous <= 4 ? 100 * continuous : 0;
    Paired(first->optionData);
    co_await All(first->SetSuccess(), second->SetSuccess());
}

Task<> MemoryGameUI::Fail(Ptr<CardSpintImg> first, Ptr<CardSpintImg> second)
{
    QuillDebug::Log("Failure......");
    continuous = 0;
    ++curLogic->failureCardCouples;
    ++ContentFailureCouples[first->optionData->Option];
    return TurnBack(first, second);
}

// ---- The end

void MemoryGameUI::LogCounts() const
{
    const int failures = curLogic->failureCardCouples;
    QuillDebug::Log("Win!");
    QuillDebug::Log(Format("点击失败的次数{0}", failures));
    QuillDebug::Log(Format("点击的总次数{0}", failures + curCardCouples));
    for (const auto& [word, count] : ContentFailureCouples)
        QuillDebug::Log(Format("{0}： 点击失败的次数{1}", word, count));
    QuillDebug::Log(Format("得分{0}", curLogic->Score));
}

void MemoryGameUI::ShowFeast(bool isShown)
{
    for (const Ptr<GameFigure>& figure : endSpineGame)
        figure->GetNode().SetShown(isShown);
}

Task<> MemoryGameUI::PlayFeast()
{
    ShowFeast(true);
    std::vector<Task<>> plays;
    for (const Ptr<GameFigure>& figure : endSpineGame)
        plays.push_back(figure->PlayStartAni());
    co_await All(std::move(plays));
}

float MemoryGameUI::AniTime(Ptr<SpineAniPlayCtrl> skeleton, int index, int spineIndex) const
{
    const auto& looks = CardData().ResourcesIDList;
    const auto start = size_t(index) < looks.size() ? looks[index]->GetStartAniListByKey("0") : SpineAniList();
    return size_t(spineIndex) < start.size() ? skeleton->GetAniTime(start[spineIndex]->AniName) : 0;
}

// A feast of the game's own waits for the words; ours needs no empty table before it.
Task<> MemoryGameUI::GameAllOver()
{
    IsCanCtrl = isCanPlayerClick = false;
    Task<> words = PlayUISound(CardData().OverAudio);
    if (CardData().EndLook()) {
        co_await std::move(words);
        co_await PlayFeast();
        co_await Delay(1s);
    } else {
        Task<> feast = PlayFeast();
        co_await std::move(words);
        co_await Delay(1s);
        co_await std::move(feast);
    }
    OpenOverTip(MakeOverPanel());
}

Shared<OverPanel> MemoryGameUI::MakeOverPanel() const
{
    const auto panel = std::make_shared<OverPanel>();
    panel->ScoreNum = ToText(curLogic->Score);
    panel->ComboNum = panel->RightNum = -1;
    return panel;
}

}

#include "questions/tiles/EliminateUICtrl.h"

#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Keys.h"
#include "engine/ui/Text.h"
#include "lesson/GameOverTipUI.h"
#include "questions/games/GameLogicBase.h"
#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

static constexpr const char* startSound = "GameStartAudio"; // what is to be done

FIELDS(EliminateUICtrl, GameSecondBaseUI, BoomGameController, ShowLastTime, ShowSourceText, StartGamePanel, colours)

// Two options that look alike would be one kind to the eye.
void EliminateUICtrl::Build()
{
    settings = Settings<DataGameEliminate>();
    kinds.clear();
    List<TileLook> looks;
    const auto load = [this](const std::string& name) {
        return name.empty() ? nullptr : KiteResManager::Instance()->LoadSprite(this, name);
    };
    for (const Shared<OptionData>& option : SimpleData->OptionDataList) {
        const BoomItemData kind(*option);
        TileLook look { load(kind.ItemSpriteName), load(kind.ItemBgSpriteName), { 1, 1, 1, 1 }, option->Option };
        const auto isSame = [&look](const TileLook& other) {
            return other.picture == look.picture && (look.picture || other.words == look.words);
        };
        if ((!look.picture && look.words.empty()) || std::any_of(looks.begin(), looks.end(), isSame))
            continue;
        if (!look.background && !colours.empty())
            look.colour = colours[looks.size() % colours.size()];
        kinds.push_back(kind);
        looks.push_back(look);
    }
    BoomGameController->Deal(looks);
    StartGamePanel->SetShown(false);
}

// ---- A round

Task<> EliminateUICtrl::PlayStartAudio()
{
    ShowLastTime->SetText("");
    GameLogic->Score = 0;
    ShowScore();
    co_await GameStartAni();
    BoomGameController->InitItemList();
    IsCanCtrl = true;
    co_await InitLimitedTime();
}

Task<> EliminateUICtrl::GameStartAni()
{
    SoundManager::Instance().PlayUISound(startSound);
    const Ptr<Node> panel = StartGamePanel;
    const float outside = (Screen::CanvasSize().x + panel->Width()) / 2;
    panel->SetLocalPosition({ outside, panel->LocalPosition().y });
    panel->SetShown(true);
    co_await MoveXTo(panel, 0, 0.5s)->End(Ct());
    co_await Delay(1s);
    co_await MoveXTo(panel, -outside, 0.5s)->End(Ct());
    panel->SetShown(false);
}

Task<> EliminateUICtrl::InitLimitedTime()
{
    const auto left = std::make_shared<float>(settings->BoomMapData.LimitedTime);
    const auto show = [this, left](float time) { ShowLastTime->SetText(PrintFixed(*left = time, 1)); };
    co_await Animate<float>(this, [left] { return *left; }, show, 0, Seconds(*left))->SetEase(Eases::Linear)->End(Ct());
    BoomGameController->EndGame();
    co_await Until([board = BoomGameController] { return !board->isOperation; });
    IsCanCtrl = false;
    co_await BoomGameController->GameOverAni();
    OpenTip();
}

// For those who work on its motions: J shows the beginning, K the end.
void EliminateUICtrl::EveryFrame()
{
    if (Keys::WentUp('J'))
        GameStartAni();
    if (Keys::WentUp('K'))
        BoomGameController->GameOverAniForTest();
}

void EliminateUICtrl::ShowScore() { ShowSourceText->SetText("分数：" + ToText(GameLogic->Score)); }

void EliminateUICtrl::GetPlayBoomAudio(int index, int count)
{
    const size_t size = size_t(count - 3);
    if (const List<int>& points = settings->BoomMapData.GetSourcesDataList; !points.empty())
        GameLogic->AddScore(points[std::min(size, points.size() - 1)]);
    ShowScore();
    SoundManager::Instance().StopSound(startSound);
    if (const List<std::string>& sounds = kinds[size_t(index)].RightAudioList; !sounds.empty())
        PlayQuestionSound(sounds[std::min(size, sounds.size() - 1)]); // one word at a time
}

// ---- Its end

void EliminateUICtrl::OpenTip()
{
    const GameOverAssetData& pictures = settings->BoomMapData.GameOverAssetData;
    const auto panel = std::make_shared<OverPanel>(pictures.PanelBg, pictures.LeftPath, pictures.RightPath);
    panel->ScoreNum
        = Format("<size=88><color=#206961>本次得分</color></size>\n<size=88><color=#206961>{0}</color></size>",
            GameLogic->Score);
    panel->ComboNum = panel->RightNum = -1;
    panel->GoNextAction = Bind(this, &EliminateUICtrl::GoOn);
    OpenOverTip(panel);
}

// With the tiles as they lie.
void EliminateUICtrl::RestartGame() { PlayStartAudio(); }

void EliminateUICtrl::GoOn()
{
    ThisQIsOver = true;
    QuestionSuccess();
}

}

#include "questions/race/RunGameStartCtrl.h"

#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Keys.h"
#include "questions/games/GameSecondBaseUI.h"
#include "questions/games/InTurn.h"
#include "questions/race/RunPlayer.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(RunGameStartCtrl, Component, RoleItemParent, RoleItem)

static constexpr int numbers[] { 1, 2, 0 }; // of the runners, as they stand there

Task<int> RunGameStartCtrl::Choose(Ptr<GameSecondBaseUI> screen, Shared<GameRunData> data)
{
    isCan = false;
    chosen = -1;
    RoleItemParent->DestroyChildren();
    co_await engine::Delay(1s, screen->Ct());
    List<Ptr<Node>> runners;
    for (int i = 0; i < int(std::size(numbers)); ++i) {
        const Ptr<Node> runner = RoleItem->Clone(RoleItemParent.Get());
        const Ptr<GameFigure> figure = runner->GetBelow<GameFigure>();
        InitRunner(*figure, data->StartRunData.ResourcesListData, i, numbers[i], RunnerStands::AtChoice, screen);
        figure->PlayIdleAni();
        runner->Get<Button>()->click.Add(On(this, [this, i] {
            if (std::exchange(isCan, false))
                chosen = i;
        }));
        runner->SetScale(0);
        ScaleTo(runner, 1, 1s);
        runners.push_back(runner);
    }
    CancelSource calling(screen->Ct());
    CallOut(screen, data->StartRunData.StartAudioName, calling.Token());
    co_await engine::Delay(1s, screen->Ct());
    isCan = true;
    co_await engine::Until([this] { return chosen >= 0; }, screen->Ct());
    calling.Cancel();
    screen->StopSoundPlay();
    for (int i = 0; i < int(runners.size()); ++i) {
        Tween::KillAll(*runners[i]);
        runners[i]->SetScale(1);
        if (i != chosen)
            FadeTo(runners[i]->GetOrAdd<AlphaGroup>(), 0.4f, 0.2s);
    }
    co_await runners[chosen]->GetBelow<GameFigure>()->PlayRightAni();
    co_return numbers[chosen];
}

// For those who mix its sounds: A makes the music quieter, S as loud as it was.
void RunGameStartCtrl::EveryFrame()
{
    if (Keys::WentUp('A'))
        SoundManager::Instance().SetBgSoundVolume(0.7f);
    if (Keys::WentUp('S'))
        SoundManager::Instance().SetBgSoundVolume(1);
}

// What to do is said again after every second round.
Task<> RunGameStartCtrl::CallOut(Ptr<GameSecondBaseUI> screen, std::string words, CancelToken now)
{
    for (int round = 0;; ++round) {
        if (round % 2 == 0)
            screen->PlayAudio(words);
        co_await engine::Delay(round ? 3s : 4s, now);
        List<Ptr<Node>> runners;
        for (const Own<Node>& runner : RoleItemParent->Children())
            runners.push_back(runner);
        co_await GrowInTurn(runners, 1.2f, now);
    }
}

}

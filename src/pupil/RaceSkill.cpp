#include "engine/motion/TouchBox.h"
#include "engine/ui/Button.h"
#include "pupil/ChoosingSkill.h"
#include "pupil/SpeakingSkill.h"
#include "questions/car/RacingCarCtrl.h"
#include "questions/car/RacingcarPanelUI.h"
#include "questions/car/Runner_SceneManager1.h"
#include "questions/games/RaceQuestionUI.h"
#include "questions/race/GameRunUI.h"
#include "questions/race/MainUI.h"
#include "questions/race/RunGameStartCtrl.h"
#include "questions/race/RunReadFollowUI.h"

namespace QuillbayTemplate {

static bool MayAnswer(const Ptr<QSimpleBaseUI>& question)
{
    return question && question->IsActive() && question->IsCanCtrl && !question->ThisQIsOver;
}

// Which lane it wants: that of the next star, or away from the next stone.
static bool WantsRight(const RacingcarPanelUI& race)
{
    Ptr<Node> next;
    for (const Ptr<TouchBox>& thing : race.runnerSceneManager1->ParentTransform->AllBelow<TouchBox>()) {
        const std::string& name = thing->GetNode().Name();
        const float away = thing->GetNode().RootPosition().z;
        if ((name == "Star" || name == "Puddle" || name == "Stone") && away > 0
            && (!next || away < next->RootPosition().z))
            next = &thing->GetNode();
    }
    if (!next)
        return race.RacingCarCtrl->IsRight == race.IsPassGuide; // the first time, the other one
    return (next->RootPosition().x > 0) == (next->Name() == "Star");
}

// To the end of the road; wrongly, only to the first answer.
static Task<> Drive(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<RacingcarPanelUI> race = screen.As<RacingcarPanelUI>();
    co_await pupil->Tap(&race->RacingCarCtrl->ThisBtn->GetNode());
    while (race && race->IsCanCtrl) {
        const Ptr<RaceQuestionUI> question = race->RacingCarSingleUI;
        if (MayAnswer(question)) {
            co_await Delay(0.6s); // the cards grow
            co_await Choose(pupil, question, rightly);
            if (!rightly)
                co_return;
        } else if (race->Steering->IsShown() && WantsRight(*race) != race->RacingCarCtrl->IsRight) {
            co_await pupil->Tap(&(race->RacingCarCtrl->IsRight ? race->MoveLeftBtn : race->MoveRightBtn)->GetNode());
        }
        co_await Delay(0.2s);
    }
}
static const Pupil::Learns driving(RacingcarPanelUI::ThisClass(), &Drive);

// The pupil chooses a runner, and answers until that has arrived.
static Task<> Run(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<GameRunUI> race = screen.As<GameRunUI>();
    while (race && race->IsCanCtrl) {
        if (race->RunGameStartCtrl->IsActive() && race->RunGameStartCtrl->CanChoose()) {
            co_await pupil->Tap(race->RunGameStartCtrl->RoleItemParent->Child(1));
        } else if (MayAnswer(race->MainUI->runSingleUI)) {
            co_await Delay(0.6s); // the cards grow
            co_await Choose(pupil, race->MainUI->runSingleUI, rightly);
        } else if (MayAnswer(race->MainUI->runReadFollowUI)) {
            co_await SayAgain(pupil, race->MainUI->runReadFollowUI, true);
        }
        co_await Delay(0.2s);
    }
}
static const Pupil::Learns running(GameRunUI::ThisClass(), &Run);

}

#include "questions/fun/FunSelectCourseUI.h"

#include "engine/motion/Tween.h"
#include "foundation/events/KiteEventName.h"
#include "lesson/LogicMng.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

FIELDS(FunSelectCourseUI, QFunBaseUI)
FIELDS(FunSelectCourseSecondUI, QFunSecondBaseUI, MainPanel, SecondPanel)

// ---- The screen

void FunSelectCourseUI::RegisterEventMessage()
{
    QFunBaseUI::RegisterEventMessage();
    Listen(this, KiteEventName::SelectCoursePlayMoveAni, &FunSelectCourseUI::PlayBgMove);
}

Task<> FunSelectCourseUI::PlayBgMove(Shared<SelectCoursePlayMoveEvent> change)
{
    co_await SetBg(change->NextBgName, change->IsAni);
    change->Over();
}

// ---- The scene

void FunSelectCourseSecondUI::Build()
{
    const Ptr<FunScene> scene = Scene();
    scene->Build(this, *FunLogic());

    const int lesson = LogicMng::Instance()->CourseNum();
    const Ptr<FunGuideBase> first = scene->Guide(0);
    ThemeAniIndex = lesson / 8 % 4;
    IsTheme = lesson % 8 == 1 && first && !first->ResData->GetRightAniListByKey("0").empty();
    Place(first, *MainPanel, 0);
    MainPanel->SetShown(IsTheme);
    Place(scene->Guide(1), *SecondPanel, IsTheme ? GetNode().Width() : 0);
    isPlayed = false;
    PlayChannelAni();
}

void FunSelectCourseSecondUI::Place(Ptr<FunGuideBase> guide, Node& panel, float x)
{
    Tween::KillAll(panel);
    panel.SetLocalPosition({ x, 0 });
    if (!guide)
        return;
    guide->GetNode().SetParent(&panel);
    guide->GetNode().SetLocalPosition({});
}

Task<> FunSelectCourseSecondUI::PlayStartAudio()
{
    IsCanCtrl = true;
    co_await Until([this] { return isPlayed; });
    ThisQIsOver = true;
    QuestionSuccess();
}

Task<> FunSelectCourseSecondUI::PlayChannelAni()
{
    if (IsTheme) {
        co_await PlayTurn(Scene()->Guide(0));
        co_await PlayMoveToSecondAni();
    } else {
        ChangeBackground(false);
    }
    co_await PlayTurn(Scene()->Guide(1));
    isPlayed = true;
}

Task<> FunSelectCourseSecondUI::PlayTurn(Ptr<FunGuideBase> guide)
{
    if (!guide)
        co_return;
    co_await guide->PlayAniList(OneOf(guide->ResData->GetIdleAniListByKey("0"), ThemeAniIndex));
    co_await guide->PlayAniList(OneOf(guide->ResData->GetRightAniListByKey("0"), ThemeAniIndex));
}

Task<> FunSelectCourseSecondUI::PlayMoveToSecondAni()
{
    const Task<> background = ChangeBackground(true);
    const Seconds time { UIConstants::MoveTime };
    MoveTo(MainPanel, { -GetNode().Width(), 0 }, time);
    co_await MoveTo(SecondPanel, {}, time)->End(Ct());
    co_await Until([&background] { return background.IsDone(); });
}

Task<> FunSelectCourseSecondUI::ChangeBackground(bool isAni)
{
    const List<FunLogicBase::Resource> all = FunLogic()->GetAllBgResDataByUid();
    if (all.size() < 2 || !GetNode().GetAbove<FunSelectCourseUI>()) // nobody else would answer
        co_return;
    const auto isOver = std::make_shared<bool>(false);
    Send(KiteEventName::SelectCoursePlayMoveAni,
        std::make_shared<SelectCoursePlayMoveEvent>(
            all[1]->ResourcePath, isAni, On(this, [isOver] { *isOver = true; })));
    co_await Until([isOver] { return *isOver; });
}

}

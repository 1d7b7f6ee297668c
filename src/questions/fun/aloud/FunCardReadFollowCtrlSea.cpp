#include "questions/fun/aloud/FunCardReadFollowCtrlSea.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "foundation/events/QuillEventName.h"
#include "questions/fun/FunScene.h"
#include "screens/animation/AniAndPath.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(FunReadFollowFishItem, MovingItem, figure)
FIELDS(FunReadFollowFishMgr, FunReadFollowFloatBalloonIMgr, StartPoint, EndPoint, ITEM_Y_GAP)
FIELDS(FunCardReadFollowCtrlSea, CatchWordUI, roleRootTs)
FIELDS(SeaYoyoFloat, Component, heightMax, durYoyo)

void SeaYoyoFloat::WhenCreated()
{
    MoveYTo(&GetNode(), GetNode().LocalPosition().y + heightMax, Seconds(durYoyo))->Repeat(-1, true);
}

// ---- A fish

void FunReadFollowFishItem::Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
    Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    const auto look = std::make_shared<TemplateResourcesData>(*resData);
    look->SourceType = QuillbayConstant::SourceType::Spine;
    look->ResourcePath = figure;
    MovingItem::Init(look, std::move(optionData), baseUI);
}

float FunReadFollowFishItem::PlayIdleLoop(float delay)
{
    constexpr float speed = 120;
    const SpineAniList swim = OneOf(ResData->GetIdleAniListByKey(PlayKey), 0);
    Utils::PlayAniAndPath(SpineAniPlayCtrl, &GetNode(), swim, delay / 2, {}, Vec3(), BaseUI);
    const float time = std::abs(EndPoint - GetNode().LocalPosition().x) / speed;
    Sequence::Start(&GetNode())
        ->ThenWait(Seconds(delay))
        ->Then(MoveXTo(&GetNode(), EndPoint, Seconds(time))->SetEase(Eases::Linear));
    return delay + time;
}

Task<> FunReadFollowFishItem::BeShot()
{
    co_await Sequence::Start(&GetNode())
        ->Then(TurnTo(&GetNode(), { 0, 0, 10 }, 0.3s))
        ->Then(TurnTo(&GetNode(), {}, 0.3s))
        ->End(BaseUI->Ct());
}

// ---- The fish

void FunReadFollowFishMgr::PlaceBalloons()
{
    List<Shared<TemplateResourcesData>> looks = AllBalloonList;
    if (looks.empty())
        looks.push_back(std::make_shared<TemplateResourcesData>());
    const Ptr<FunScene> scene = _funCtrl->Scene();
    const auto fish = Utils::AddChildrenInLayoutGroup<FunReadFollowFishItem>(
        scene->ItemParent, &scene->Item->GetNode(), BALLOONS_MAX);
    const Vec3 start = StartPoint->LocalPosition();
    for (size_t i = 0; i < fish.size(); ++i) {
        fish[i]->Init(AnyOf(looks), nullptr, _funCtrl);
        fish[i]->GetNode().SetLocalPosition({ start.x, start.y + ITEM_Y_GAP * float(i) });
        fish[i]->EndPoint = EndPoint->LocalPosition().x;
        fish[i]->tapped.Add(Bind(_funCtrl.Get(), &CatchWordUI::OnTap));
    }
    BalloonItemList = { fish.begin(), fish.end() };
}

// ---- The game

void FunCardReadFollowCtrlSea::RegisterEventMessage()
{
    CatchWordUI::RegisterEventMessage();
    Listen(this, QuillEventName::OtherFunClickAnswer, &FunCardReadFollowCtrlSea::OnOtherClick);
}

void FunCardReadFollowCtrlSea::OnOtherClick()
{
    for (const Thing& fish : List<Thing>(Balloons()->BalloonItemList)) {
        if (fish->IsActive())
            DoClick(fish);
    }
}

void FunCardReadFollowCtrlSea::Build()
{
    CatchWordUI::Build();
    const Ptr<Node> net = Balloons()->slingAniPlayCtrl;
    Tween::KillAll(*net);
    net->ResetPlace();
    net->SetWorldPosition(Balloons()->slingPos);
    net->SetShown(true);
    Scene()->Item->GetNode().SetShown(false);
    FadeIn(*roleRootTs);
}

Task<> FunCardReadFollowCtrlSea::Catch(Thing fish)
{
    constexpr float speed = 7; // in world units
    const Ptr<Node> net = Balloons()->slingAniPlayCtrl;
    Balloons()->IsSelectRight = true;
    PlayUISound("throwFishNet");
    Tween::KillAll(fish->GetNode());
    Balloons()->slingPos = net->WorldPosition();
    const Vec3 goal = fish->GetNode().WorldPosition();
    TurnBy(net, { 0, 0, 300 }, 3s);
    co_await MoveWorldTo(net, goal, Seconds((goal - net->WorldPosition()).Length() / speed))
        ->SetEase(Eases::InBack)
        ->End(Ct());
    PlayUISound("fishNetGotFish");
    net->SetShown(false);
    FadeOut(*roleRootTs);
    co_await FlyRightText(fish);
    ClickRightBalloon();
}

}

#include "questions/games/GameFigure.h"

#include "screens/animation/AniAndPath.h"
#include "screens/animation/SpineAniPlayCtrl.h"

namespace QuillbayTemplate {

FIELDS(GameFigure, FunGuideBase)
ALSO_NAMED(GameFigure, RunGameStartItemCtrl, RunGameEndItemCtrl, PlayItem, BareelSpineItem)

static constexpr const char* seat = "GD";

Shared<TemplateResourcesData> GameFigure::DescribeOwn() const
{
    const auto figure = std::make_shared<TemplateResourcesData>();
    figure->SourceType = QuillbayConstant::SourceType::None;
    figure->startAnimationList["0"] = Animations({ "start" }, 1);
    figure->idleAnimationList["0"] = Animations({ "idle" }, -1);
    figure->rightAnswerAnimationList["0"] = Animations({ "right" }, 1);
    figure->errorAnswerAnimationList["0"] = Animations({ "error" }, 1);
    figure->endAnimationList["0"] = Animations({ "end" }, 1);
    figure->overAnimationList["0"] = Animations({ "over" }, 1);
    return figure;
}

void GameFigure::Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    if (const Ptr<Figure> figure = (MainBody ? *MainBody : GetNode()).Get<Figure>(); figure && !own)
        own = figure->data;
    const bool isDescribed = resData && !resData->ResourcePath.empty();
    FunGuideBase::Init(isDescribed ? resData : DescribeOwn(), baseUI);
    if (own && !(isDescribed && CanBeSeen()))
        TakeOwn();
}

void GameFigure::TakeOwn()
{
    ResData = DescribeOwn();
    const Ptr<Figure> figure = MainBody->GetOrAdd<Figure>();
    figure->data = own;
    figure->catchesTaps = catchesTaps;
    SpineAniPlayCtrl = MainBody->GetOrAdd<QuillbayTemplate::SpineAniPlayCtrl>();
    IsUseSpine = true;
}

Task<> GameFigure::PlayAniList(SpineAniList animations)
{
    for (const Shared<SpineAniData>& animation : animations) {
        if (animation && animation->PathData)
            co_await Utils::DoPlayAniAndPath(SpineAniPlayCtrl, &GetNode(), animation, { front, 0, 0 }, 0, BaseUI);
        else if (IsUseSpine)
            co_await SpineAniPlayCtrl->PlayOneAni(animation);
    }
}

void GameFigure::Carry(Ptr<Node> load, Seen how)
{
    load->SetParent(SeatOn(seat).Get());
    load->ResetPlace();
    rider = load->GetOrAdd<AlphaGroup>();
    seen = how;
    AfterFrame();
}

void GameFigure::AfterFrame()
{
    const Ptr<Figure> figure = rider && seen != Seen::Always ? MainBody->Get<Figure>() : nullptr;
    if (figure)
        rider->alpha
            = std::clamp(seen == Seen::BySlot ? figure->SlotAlpha(seat) : figure->BonePlace(seat).x.x, 0.f, 1.f);
}

}

#include "questions/games/GameFigure.h"

#include "engine/motion/Figure.h"

namespace QuillbayTemplate {

FIELDS(GameFigure, FunGuideBase)

static constexpr const char* seat = "GD";

void GameFigure::Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    if (!MainBody)
        MainBody = &GetNode();
    if (!resData) {
        resData = std::make_shared<TemplateResourcesData>();
        resData->SourceType = QuillbayConstant::SourceType::None;
    }
    FunGuideBase::Init(std::move(resData), baseUI);
}

void GameFigure::Carry(Ptr<Node> load, Seen how)
{
    Ptr<Node> place = MainBody->Find(seat);
    if (!place) {
        place = MainBody->AddChild(seat);
        const Ptr<BoneFollower> follower = place->Add<BoneFollower>();
        follower->bone = seat;
        follower->followsScale = true;
    }
    if (load->Parent() != place)
        load->SetParent(place.Get());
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

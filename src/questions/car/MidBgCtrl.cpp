#include "questions/car/MidBgCtrl.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(RacingCarMidBgCtrl, Component, &RacingCarMidBgCtrl::InitMidBg)
FIELDS(MidBgCtrl, Component, LeftImage, RightImage, MidBgImage, NextLeftImage, NextRightImage, NextMidBgImage, MoveTime)

void MidBgCtrl::Put(Ptr<Image> image, const std::string& picture)
{
    image->SetSprite(picture.empty() ? nullptr : KiteResManager::Instance()->LoadSprite(screen, picture, image));
    image->SetNativeSize();
}

void MidBgCtrl::Init(Ptr<BaseUI> baseUi, const GameRacingCardMidBgData& scenery)
{
    screen = baseUi;
    NowMapData = scenery;
    Put(LeftImage, scenery.LeftBgPath);
    Put(RightImage, scenery.RightBgPath);
    Put(MidBgImage, scenery.MidBgPath);
    for (const Ptr<Image>& image : { LeftImage, RightImage, MidBgImage }) {
        Tween::KillAll(image->GetNode());
        image->GetNode().SetAnchoredPosition({});
    }
    for (const Ptr<Image>& image : { NextLeftImage, NextRightImage, NextMidBgImage }) {
        Tween::KillAll(image->GetNode());
        image->SetSprite(nullptr);
    }
}

void MidBgCtrl::PlayBg(const GameRacingCardMidBgData& scenery)
{
    const GameRacingCardMidBgData before = std::exchange(NowMapData, scenery);
    const Vec2 below { 0, -500 };
    if (before.LeftBgPath != scenery.LeftBgPath)
        Change(&MidBgCtrl::LeftImage, &MidBgCtrl::NextLeftImage, scenery.LeftBgPath, { -1000, 0 }, below);
    if (before.RightBgPath != scenery.RightBgPath)
        Change(&MidBgCtrl::RightImage, &MidBgCtrl::NextRightImage, scenery.RightBgPath, { 1000, 0 }, below);
    if (before.MidBgPath != scenery.MidBgPath)
        Change(&MidBgCtrl::MidBgImage, &MidBgCtrl::NextMidBgImage, scenery.MidBgPath, { 0, -450 }, { 0, -450 });
}

Task<> MidBgCtrl::Change(Place shown, Place next, std::string picture, Vec2 away, Vec2 from)
{
    std::swap(this->*shown, this->*next);
    const Ptr<Image> made = this->*shown;
    Tween::KillAll(made->GetNode());
    MoveAnchoredTo(&(this->*next)->GetNode(), away, Seconds(MoveTime));
    co_await Delay(Seconds(MoveTime / 3), screen->Ct());
    Put(made, picture);
    made->GetNode().SetAnchoredPosition(from);
    MoveAnchoredTo(&made->GetNode(), {}, Seconds(MoveTime));
}

}

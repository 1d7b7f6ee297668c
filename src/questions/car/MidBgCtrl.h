#pragma once
#include "questions/car/RacingCarData.h"
#include "screens/stack/BaseUI.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

// Templates may have one; there is nothing to be done for it.
class RacingCarMidBgCtrl final : public Component {
    HAS_FIELDS
public:
    void InitMidBg() { }
};

// What stands at the horizon. When the drive comes to another map, the old pictures slide away and new ones rise.
class MidBgCtrl final : public Component {
    HAS_FIELDS
public:
    Ptr<Image> LeftImage, RightImage, MidBgImage; // on show
    Ptr<Image> NextLeftImage, NextRightImage, NextMidBgImage; // the next map's, unseen until they rise
    float MoveTime = 1;

    void Init(Ptr<BaseUI> screen, const GameRacingCardMidBgData& scenery);
    void PlayBg(const GameRacingCardMidBgData& scenery);

private:
    using Place = Ptr<Image> MidBgCtrl::*;
    Task<> Change(Place shown, Place next, std::string picture, Vec2 away, Vec2 from);
    void Put(Ptr<Image> image, const std::string& picture);

    Ptr<BaseUI> screen;
    GameRacingCardMidBgData NowMapData;
};

}

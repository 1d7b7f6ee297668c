#pragma once
#include "lesson/GameOverTipUI.h"

namespace engine {
class Figure;
}

namespace QuillbayTemplate {

// The end of the drive, with a little feast when it opens.
class GameRacingCarOverTipUI final : public GameOverTipUI {
    HAS_FIELDS
public:
    List<Ptr<Figure>> GameOverEffectList; // hidden, but for that moment

    using GameOverTipUI::InitUI;
    void InitUI(EventParams data) override;

private:
    Task<> PlayEndEffect();
    void ActiveEndEffect(bool active);
};

}

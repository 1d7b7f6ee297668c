#pragma once
#include "lesson/SeriesUI.h"

namespace QuillbayTemplate {

// The screen on which games are pages.
class GameContainerBaseUI : public SeriesUI {
    HAS_FIELDS
public:
    Seconds PauseAfter() const override { return 0s; }

protected:
    Ptr<Node> LoadPage(const std::string& name) override;
    Ptr<Sprite> LoadBackground(const std::string& name) override;
};

}

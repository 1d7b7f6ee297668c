#pragma once
#include "lesson/SeriesUI.h"

namespace QuillbayTemplate {

// The screen on which games are pages.
class GameContainerBaseUI : public SeriesUI {
    HAS_FIELDS
protected:
    Ptr<Node> LoadPage(const std::string& name) override;
    Ptr<Sprite> LoadBackground(const std::string& name) override;
};

}

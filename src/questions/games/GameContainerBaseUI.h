#pragma once
#include "lesson/SeriesUI.h"

namespace QuillbayTemplate {

class QuestionLogicBase;
struct FunEventData;

// The screen on which games are pages.
class GameContainerBaseUI : public SeriesUI {
    HAS_FIELDS
public:
    Seconds PauseAfter() const override { return 0s; }
    using SeriesUI::SetBg;
    void SetBg(Ptr<QuestionLogicBase> logic); // what an activity has for the image's own item
    void SetBg(const FunEventData& data); // an activity's first one

protected:
    Ptr<Node> LoadPage(const std::string& name) override;
    Ptr<Sprite> LoadBackground(const std::string& name) override;
};

}

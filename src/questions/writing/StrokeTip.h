#pragma once
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// A tip in words, which goes by itself.
class StrokeTip : public Component {
    HAS_FIELDS
public:
    bool isShowing = false;
    float dur = 10; // seconds

    void ShowTip(const std::string& text, bool show);
    bool isshowtip() const { return iss; }
    void Setisshowtip(bool on); // off: tips stay empty

    void WhenCreated() override { tip = Get<Text>(); }
    void EveryFrame() override;

private:
    bool iss = true;
    double showTime = 0;
    Ptr<Text> tip;
};

}

#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "questions/writing/WriteFollowUi.h"

namespace QuillbayTemplate {

// Changes what the judge of strokes allows, while somebody writes beside it. No lesson opens it. A control's label is
// the text on it.
class ValuesPanelMgr : public Component {
    HAS_FIELDS
public:
    Ptr<WriteFollowUi> writeFollowTest; // the screen that is tuned
    Ptr<Node> uiRoot; // all controls but the button that shows them
    Ptr<Node> writer; // where outlines go
    Ptr<Button> allBtn, keypointbtn, strictbtn, ignoreanglebtn, rewritebtn, makeupbtn, RefreshLines;
    Ptr<Slider> ignoreStrictPercent, ignoreanglePercent, createSlipPointPfbDis, slipPointToKeyPointLegalDis,
        slipPointToLineDis;

    void WhenStarted() override;

private:
    void Connect(Ptr<Button> button, const std::string& label, bool WriteFollowUi::* value);
    template<class T>
    void Connect(Ptr<Slider> slider, const std::string& label, T StrokeJudge::* value, float most);
};

}

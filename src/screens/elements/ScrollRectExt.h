#pragma once
#include "engine/ui/ScrollView.h"

namespace QuillbayTemplate {

using namespace engine;

// A scroll view that stays where it is let go.
class ScrollRectExt : public ScrollView {
    HAS_FIELDS
public:
    Action EndCallBack;

    void OnEndDrag(const PointerEvent& event) override;
};

}

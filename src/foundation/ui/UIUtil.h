#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "foundation/utils/Utils.h"

namespace QuillbayTemplate {

namespace UIUtil {
using Utils::AddChildrenInLayoutGroup;

inline bool MaskWaitIsOver = true;
Task<> CheckMaskIsClose(); // what covers the screens is gone, so the next one may come in
inline std::string GetUINameByEventParams(const std::string& name) { return name; }
}

// How far the homework has come.
class HomeWorkProgressMgr : public Component {
    HAS_FIELDS
public:
    Ptr<Image> curPro; // a filled image
    Ptr<Text> ProgressText; // "3/10"; may be missing

    void UpdatePro(int question, int questionsMax);
    void WhenDestroyed() override; // its template is no longer in use
};

// A scroll view that stays where it is let go.
class ScrollRectExt : public ScrollView {
    HAS_FIELDS
public:
    Action EndCallBack;

    void OnEndDrag(const PointerEvent& event) override;
};

}

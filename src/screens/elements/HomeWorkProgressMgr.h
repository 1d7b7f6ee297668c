#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// How far the homework has come.
class HomeWorkProgressMgr : public Component {
    HAS_FIELDS
public:
    Ptr<Image> curPro; // a filled image
    Ptr<Text> ProgressText; // "3/10"; may be missing

    void UpdatePro(int question, int questionsMax);
    void WhenDestroyed() override; // its template is no longer in use
};

}

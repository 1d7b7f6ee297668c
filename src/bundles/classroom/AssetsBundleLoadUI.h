#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// Shows how far the question is that the live class has jumped to.
class AssetsBundleLoadUI : public UITopLayer {
    HAS_FIELDS
public:
    Ptr<Image> Progress, ProgressBar; // the latter is filled
    Ptr<Text> ProgressNum;

    void ShowUI(); // not within a question
    void ResetUI();
    void HideUI() { GetNode().SetShown(false); }
    void SetProgress(float per); // from 0 to 1
};

}

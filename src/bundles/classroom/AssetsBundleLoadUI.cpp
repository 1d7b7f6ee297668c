#include "bundles/classroom/AssetsBundleLoadUI.h"

#include "launch/LessonData.h"

namespace QuillbayTemplate {

FIELDS(AssetsBundleLoadUI, UITopLayer, Progress, ProgressBar, ProgressNum)

void AssetsBundleLoadUI::ShowUI()
{
    if (LessonData::instance().ClassLiveMessage.EnterQuestion)
        return;
    ResetUI();
    GetNode().SetShown(true);
}

void AssetsBundleLoadUI::ResetUI()
{
    ProgressNum->SetText("");
    ProgressBar->amount = 0;
}

void AssetsBundleLoadUI::SetProgress(float per)
{
    ProgressBar->amount = per;
    ProgressNum->SetText(PrintFixed(per, 2));
}

}

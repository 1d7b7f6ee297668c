#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// What the child sees until the first question. The steps of the start-up tell it how far they are; it enters the class
// when the last one is done and the app is in the foreground.
class LoadingUI : public BaseUI {
    HAS_FIELDS
public:
    Ptr<Image> ImageProgress; // any of the three may be missing
    Ptr<Text> InfoLabel, ProgressLabel;

    // From the next frame on.
    void LoadProgress(int64_t progress, int64_t total, const std::string& fileName);
    void ShowProgress(int64_t progress, int64_t maxProgress, const std::string& localName);
    void ClearProgress();
    void SetInfoLabel(const std::string& content);
    void SetProgressLabel(const std::string& content);
    void LoadComplete() { GoInScene = true; }
    void LoadFail();

    bool CheckCanEnterClass() const { return GoInScene && InMain; }
    void EnterClass();
    void CloseAndDestory() { GetNode().Destroy(); }

    void RegisterEventMessage() override;
    void DestroyHandler() override;
    void WhenCreated() override;
    void EveryFrame() override;
    void AfterFrame() override;

private:
    void InBack();
    void InForeground();

    int64_t Progress = 0, Total = 0;
    std::string FileName, shownPercentage;
    bool StartLoading = false; // the bar moves
    bool GoInScene = false, InMain = true;
};

}

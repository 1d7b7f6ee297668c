#include "startup/LoadingUI.h"

#include "bundles/AssetBundleLoader.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "resources/LangManager.h"
#include "startup/TotalFlowMag.h"

namespace QuillbayTemplate {

FIELDS(LoadingUI, BaseUI, ImageProgress, InfoLabel, ProgressLabel)

void LoadingUI::WhenCreated()
{
    SetInfoLabel(label(LMap::CHECK_RES) + "...");
    SetProgressLabel("");
}

void LoadingUI::RegisterEventMessage()
{
    Listen(this, QuillEventName::UnloadOrvix, &LoadingUI::CloseAndDestory);
    Listen(this, KiteEventName::EventInBack, &LoadingUI::InBack);
    Listen(this, KiteEventName::EventInMain, &LoadingUI::InForeground);
    Listen(this, KiteEventName::ForeceInClass, &LoadingUI::EnterClass);
}

void LoadingUI::InBack()
{
    QuillDebug::Log("Loading InBack");
    InMain = false;
}

void LoadingUI::InForeground()
{
    QuillDebug::Log("Loading InMain");
    InMain = true;
}

// ---- The bar

void LoadingUI::LoadProgress(int64_t progress, int64_t total, const std::string& fileName)
{
    Progress = progress;
    Total = total;
    FileName = fileName;
    StartLoading = true;
}

void LoadingUI::ShowProgress(int64_t progress, int64_t maxProgress, const std::string&)
{
    // The bar never looks complete: there is always something left to do.
    const double rate = maxProgress > 0 ? std::clamp(double(progress) / double(maxProgress), 0., 0.9999) : 0;
    const std::string percentage = PrintFixed(rate * 100, 2) + "%";
    SetProgressLabel(percentage);
    if (std::exchange(shownPercentage, percentage) != percentage) // most frames bring nothing new
        QuillDebug::Log(Format("下载进度：progress:{0} total:{1}  rate:{2}", progress, maxProgress, percentage));
    if (ImageProgress)
        ImageProgress->amount = float(rate);
    StartLoading = progress != maxProgress;
}

void LoadingUI::ClearProgress()
{
    StartLoading = false;
    Progress = 0;
    Total = 1;
    if (ImageProgress)
        ImageProgress->amount = 0;
    SetProgressLabel("");
}

void LoadingUI::SetInfoLabel(const std::string& content)
{
    if (InfoLabel)
        InfoLabel->SetText(content);
}

void LoadingUI::SetProgressLabel(const std::string& content)
{
    if (ProgressLabel)
        ProgressLabel->SetText(content);
}

void LoadingUI::LoadFail()
{
    SetInfoLabel("");
    StartLoading = GoInScene = false;
}

// ---- Into the class

void LoadingUI::EveryFrame()
{
    if (StartLoading)
        ShowProgress(Progress, Total, FileName);
}

void LoadingUI::AfterFrame()
{
    if (CheckCanEnterClass())
        EnterClass();
}

// Stays open when there turns out to be nothing to play: the notice of that needs something to stand on.
void LoadingUI::EnterClass()
{
    StartLoading = GoInScene = false;
    TotalFlowMag::instance().EnterClass();
}

// The loading screen came with the player, whatever manager of resources the lesson has by now.
void LoadingUI::DestroyHandler()
{
    AssetBundleLoader::instance().UnUseAllAssetByBaseUI(this);
    AssetBundleLoader::instance().UnUseBaseUI(UIName::LoadingUI);
}

}

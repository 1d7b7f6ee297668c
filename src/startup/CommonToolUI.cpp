/*
 * Runs the screen that lies above the others: the way out, short notices and the update panel. The
 * back button is shown faint at first and takes clicks only after a timer started in WhenStarted.
 * Notices and the update arrive as events, and both the back button and the panel's exit button
 * leave through BackHand.
 */
#include "startup/CommonToolUI.h"

#include "bundles/AssetBundleLoader.h"
#include "engine/host/Device.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "foundation/gearlib/Tick.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "startup/SDKManager.h"
#include "startup/UpdateCheck.h"

namespace QuillbayTemplate {

FIELDS(CommonToolUI, UIMaxTopLayer, Btn_back, ToastTemp, InfoLabel, Btn_ClearReporter, UpGradePanel, ShowUpGradeText,
    OpenAppStoreText, OpenAppStoreBtn, ExitBtn)

static constexpr float restBeforeBack = 3; // seconds in which nobody leaves by mistake

void CommonToolUI::WhenCreated()
{
    _instance = this;
    // Half transparent for as long as a press does nothing; ArmBackButton makes it solid.
    BtnAlpha(0.5f);
}

void CommonToolUI::RegisterEventMessage()
{
    Listen(this, KiteEventName::EventExceptionTip, &CommonToolUI::OnToast);
    Listen(this, KiteEventName::CloseEventExceptionTip, &CommonToolUI::CloseToast);
    Listen(this, KiteEventName::OpenUpGradePanel, &CommonToolUI::OpenUpGrade);
    Listen(this, QuillEventName::UnloadOrvix, &CommonToolUI::Destory);
}

void CommonToolUI::InitUI()
{
    UIMaxTopLayer::InitUI();
    SetLayer();
}

void CommonToolUI::SetLayer()
{
    if (!CachedCanvas)
        return;
    CachedCanvas->SetOverridesSorting(true);
    // An order of its own instead of its parent's keeps this canvas above those with a lower
    // number.
    CachedCanvas->SetOrder(1000);
}

void CommonToolUI::WhenStarted()
{
    // Runs once, after three seconds. The id is kept so that DestroyHandler can cancel it.
    tickId = GearLib::Tick::AddCallback(Bind(this, &CommonToolUI::ArmBackButton), restBeforeBack, 1);
    if (InfoLabel)
        InfoLabel->SetText(LessonData::instance().GameConfig.Version);
}

// ---- The way out

void CommonToolUI::ArmBackButton()
{
    BtnAlpha(1);
    Btn_back->Get<Button>()->click.Add(Bind(this, &CommonToolUI::BackHand));
}

void CommonToolUI::BackHand()
{
    QuillDebug::Log("卸载Orvix");
    SDKManager::Instance()->ReleaseAndUnload();
}

void CommonToolUI::DestroyHandler()
{
    // A screen closed within the first three seconds still has its timer waiting, so that is
    // cancelled before the assets are given back.
    GearLib::Tick::RemoveCallback(tickId);
    AssetBundleLoader::instance().UnUseAllAssetByBaseUI(this);
    AssetBundleLoader::instance().UnUseBaseUI(UIName::CommonToolUI);
}

// ---- Notices

void CommonToolUI::ShowToast(const std::string& content)
{
    // The template may lack the notice. Once shown, it stays until CloseToast; there is no timer
    // for it here.
    if (!ToastTemp)
        return;
    ToastTemp->SetShown(true);
    if (const Ptr<Node> text = ToastTemp->FindBelow("Text"))
        text->Get<Text>()->SetText(content);
}

void CommonToolUI::OnToast(Shared<EventExceptionTip> tip)
{
    if (tip)
        ShowToast(tip->content);
}

void CommonToolUI::CloseToast()
{
    if (ToastTemp)
        ToastTemp->SetShown(false);
}

// ---- The update

void CommonToolUI::OpenUpGrade(Shared<OpenUpGradeEvent> event)
{
    // An event without update data does not open the panel.
    if (!event || !event->CUResData)
        return;
    const CUResData update = *event->CUResData;
    QuillDebug::Log("强更信息：" + ToJson(update));
    UpGradePanel->SetShown(true);
    ShowUpGradeText->SetText(update.message);
    OpenAppStoreText->SetText("Google Play");
    // The address is copied into the handler, as the press comes long after the event has gone.
    // Set replaces an earlier handler, so a second event does not make one press open two
    // addresses.
    OpenAppStoreBtn->click.Set(On(this, [address = update.androidUpdateUrl] {
        QuillDebug::Log("打开应用商店");
        Device::OpenAddress(address);
    }));
    ExitBtn->click.Set(Bind(this, &CommonToolUI::BackHand));
}

}

#include "startup/StartupStates.h"

#include "bundles/BundleUtils.h"
#include "foundation/events/KiteEventName.h"
#include "server/ABDownLoadManager.h"
#include "startup/LoadingUI.h"

namespace QuillbayTemplate {

Task<> StartupState::Enter()
{
    log("主流程状态机切换至State : " + name);
    bool goesOn = true, failed = false;
    try {
        goesOn = co_await Run();
    } catch (const std::exception& error) {
        QuillDebug::LogErrorNet(Format("{0}: {1}", name, error.what()));
        failed = true;
    }
    if (failed && IsNeeded())
        Fail(ClassErrorStatus::ERR_TIP_LESSON_DATA_FAIL);
    else if (goesOn && IsCurrent())
        sm.lock()->ChangeToNext();
}

bool StartupState::IsCurrent() const
{
    const auto machine = sm.lock();
    return machine && machine->currentState().get() == this && TotalFlowMag::instance().StateMachine == machine;
}

void StartupState::Fail(ClassErrorStatus status)
{
    if (!IsCurrent())
        return;
    LessonData::instance().CurrentStatus = status;
    if (context->LoadingUiLogic)
        context->LoadingUiLogic->LoadFail();
    Send(KiteEventName::InClassError);
}

void StartupState::ShowStatus(LMap text) const
{
    if (context->LoadingUiLogic)
        context->LoadingUiLogic->SetInfoLabel(label(text) + "...");
}

void StartupState::ShowNoStatus() const
{
    if (context->LoadingUiLogic)
        context->LoadingUiLogic->SetInfoLabel("");
}

// The server's name for the file decides where it lies, so it must be a mere name.
static bool IsFileName(const std::string& name) { return IsPlainPath(name) && name.find('/') == name.npos; }

Task<bool> StartupState::Fetch(Shared<ResConfigItemData> item, bool showsProgress)
{
    if (!IsFileName(item->ResName)) {
        QuillDebug::LogErrorNet("the server's name for a file is none: " + item->ResName);
        co_return false;
    }
    const Ptr<LoadingUI> screen = showsProgress ? context->LoadingUiLogic : nullptr;
    bool came
        = co_await ABDownLoadManager::instance().LoadAssetFromNet(item, Bind(screen.Get(), &LoadingUI::LoadProgress));
    came = came && BundleUtils::MoveTempToNormal(item->TempLocalStorePath(), item->LocalStorePath)
        && Files::Exists(item->LocalFilePath());
    if (!came)
        Files::Delete(item->TempLocalStorePath());
    if (screen)
        screen->ClearProgress();
    co_return came;
}

}

/*
 * Waits for a covering mask to go, shows progress and halts a scroll view on release.
 * CheckMaskIsClose only watches the shared MaskWaitIsOver; other code has to set it.
 */
#include "foundation/ui/UIUtil.h"

#include "data/Constants.h"
#include "engine/motion/Tween.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(HomeWorkProgressMgr, Component, curPro, ProgressText)
FIELDS(ScrollRectExt, ScrollView)

Task<> UIUtil::CheckMaskIsClose()
{
    if (!MaskWaitIsOver)
        co_await Until([] { return MaskWaitIsOver; });
}

void HomeWorkProgressMgr::UpdatePro(int question, int questionsMax)
{
    if (ProgressText) {
        ProgressText->SetText(Format("<color=#00FFFF>{0}</color><color=#C7CDFF>/{1}</color>", question, questionsMax));
    }
    const auto get = [bar = curPro] { return bar->amount; };
    const auto set = [bar = curPro](float amount) { bar->amount = amount; };
    // 3 of 10 moves the bar to 0.3; a maximum of 0 gives 0 instead of a division by zero.
    Animate<float>(curPro.Get(), get, set, questionsMax > 0 ? float(question) / questionsMax : 0, 0.2s);
}

void HomeWorkProgressMgr::WhenDestroyed()
{
    if (const Ptr<KiteResManager> resources = KiteResManager::Instance())
        resources->UnUseBaseUI(ResourcesConstants::ProgressUiPath);
}

void ScrollRectExt::OnEndDrag(const PointerEvent& event)
{
    // The base class ends the drag first, so that StopMovement also halts any movement this
    // starts.
    ScrollView::OnEndDrag(event);
    if (event.isWheel)
        return;
    StopMovement();
    EndCallBack();
}

}

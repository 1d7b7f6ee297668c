#include "screens/elements/HomeWorkProgressMgr.h"

#include "engine/motion/Tween.h"
#include "foundation/Constants.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(HomeWorkProgressMgr, Component, curPro, ProgressText)

void HomeWorkProgressMgr::UpdatePro(int question, int questionsMax)
{
    if (ProgressText) {
        ProgressText->SetText(Format("<color=#00FFFF>{0}</color><color=#C7CDFF>/{1}</color>", question, questionsMax));
    }
    const auto get = [bar = curPro] { return bar->amount; };
    const auto set = [bar = curPro](float amount) { bar->amount = amount; };
    Animate<float>(curPro.Get(), get, set, questionsMax > 0 ? float(question) / questionsMax : 0, 0.2s);
}

void HomeWorkProgressMgr::WhenDestroyed()
{
    if (const Ptr<KiteResManager> resources = KiteResManager::Instance())
        resources->UnUseBaseUI(ResourcesConstants::ProgressUiPath);
}

}

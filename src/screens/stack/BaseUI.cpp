/*
 * Carries a screen from opening to destruction: InitUI renews the token under which its work runs,
 * and destruction releases its resources and cancels that token. Closing is only asked for here,
 * by name.
 */
#include "screens/stack/BaseUI.h"

#include "engine/ui/Image.h"
#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(BaseUI, Component, IsPlaySound, CloseSetOrder, IsSetOrder, &BaseUI::OnStartBtn, &BaseUI::OnNextBtn)
FIELDS(UISceneFst, BaseUI)
FIELDS(UISceneSnd, BaseUI)
FIELDS(UIWindowFst, BaseUI)
FIELDS(UIWindowSnd, BaseUI)
FIELDS(UITopLayer, BaseUI)
FIELDS(UIMaxTopLayer, BaseUI)

void BaseUI::InitUI()
{
    isUIPause = canClick = false;
    Cts.Renew();
    // The canvas is made once and kept when the screen is opened again.
    if (IsSetOrder && !CachedCanvas)
        CachedCanvas = GetNode().GetOrAdd<Canvas>();
}

void BaseUI::SetLayer(SortingLayer layer)
{
    if (!IsSetOrder)
        return;
    // Needs the canvas that BaseUI::InitUI makes, so a subclass calls that first.
    CachedCanvas->SetOverridesSorting(true);
    CachedCanvas->SetLayer(layer);
}

Task<> BaseUI::Close()
{
    UIHelp::Close(std::make_shared<UICloseEventParams>(uiName));
    co_return;
}

std::string BaseUI::GetNowTargetName()
{
    const Ptr<BaseUI> shown = GetNowShowUI();
    // An inner screen is asked for its own field, not for its inner screen in turn.
    return shown ? shown->_curTargetName : "";
}

void BaseUI::OnNextBtn() { SoundManager::Instance().StopQuestionSound(true); }

bool BaseUI::Dress(Ptr<Image> image, const std::string& picture)
{
    const Ptr<Sprite> own = picture.empty() ? nullptr : KiteResManager::Instance()->LoadSprite(this, picture);
    image->SetOverrideSprite(own);
    return bool(own);
}

void BaseUI::WhenDestroyed()
{
    DestroyHandler();
    // The manager may already be gone when the screen is destroyed.
    if (const Ptr<KiteResManager> resources = KiteResManager::Instance())
        resources->UnUseBaseUI(uiName);
    Cts.Cancel();
}

}

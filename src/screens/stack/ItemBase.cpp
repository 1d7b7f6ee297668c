/*
 * Ties an item's work to the token of the screen around it, linking anew whenever that token
 * changes.
 */
#include "screens/stack/ItemBase.h"

namespace QuillbayTemplate {

FIELDS(ItemBase, BaseUI, UId, Index)

void ItemBase::InitUI()
{
    BaseUI::InitUI();
    // BaseUI has just renewed the source, so the next Ct() must link it again.
    screens.reset();
}

Ptr<BaseUI> ItemBase::Screen() const
{
    const Ptr<Node> around = GetNode().Parent();
    return around ? around->GetAbove<BaseUI>() : nullptr;
}

const CancelToken& ItemBase::Ct() const
{
    const Ptr<BaseUI> screen = Screen();
    const CancelToken now = screen ? screen->Ct() : CancelToken();
    if (screens != now) {
        screens = now;
        Cts = CancelSource(now);
    }
    return Cts.Token();
}

}

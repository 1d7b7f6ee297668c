#include "startup/SdkUiManager.h"

namespace QuillbayTemplate {

FIELDS(SdkUiManager, UIBaseManager)

void SdkUiManager::UnloadOrvix()
{
    const List<Ptr<BaseUI>> open = Stack();
    for (size_t i = open.size(); i-- > 0;) {
        if (open[i])
            open[i]->OnClose();
        CloseAndDestory(open[i]);
    }
    HiddenRoot->DestroyChildren();
}

}

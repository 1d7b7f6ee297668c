#include "screens/dialogs/LoadingMaskMgr.h"

namespace QuillbayTemplate {

FIELDS(LoadingMaskMgr, Component, Panel)

void LoadingMaskMgr::WhenCreated()
{
    if (!instance)
        instance = this;
}

Task<> UIUtil::CheckMaskIsClose()
{
    if (!MaskWaitIsOver)
        co_await Until([] { return MaskWaitIsOver; });
}

}

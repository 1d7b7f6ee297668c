#include "screens/dialogs/LoadingMaskMgr.h"

#include "launch/LessonData.h"

namespace QuillbayTemplate {

FIELDS(LoadingMaskMgr, Component, Panel)

void LoadingMaskMgr::WhenCreated()
{
    if (!instance)
        instance = this;
}

Task<> UIUtil::CheckMaskIsClose()
{
    const auto isOver = [] { return LessonData::instance().MaskWaitIsOver; };
    if (!isOver())
        co_await Until(isOver);
}

}

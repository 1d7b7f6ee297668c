#include "screens/elements/ScrollRectExt.h"

namespace QuillbayTemplate {

FIELDS(ScrollRectExt, ScrollView)

void ScrollRectExt::OnEndDrag(const PointerEvent& event)
{
    ScrollView::OnEndDrag(event);
    if (event.isWheel)
        return;
    StopMovement();
    EndCallBack();
}

}

#include "screens/dialogs/Toasts.h"

#include "foundation/events/KiteEventName.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

void showToast(const std::string& msg)
{
    Send(KiteEventName::EventExceptionTip, std::make_shared<EventExceptionTip>(msg));
}
void closeToast(const std::string& msg)
{
    Send(KiteEventName::CloseEventExceptionTip, std::make_shared<CloseEventExceptionTip>(msg));
}

}

/*
 * Turns toast calls into events that carry the text, one to show and one to close it, and logs the
 * current GMT time before sending the report on entering a class.
 */
#include "foundation/utils/ExpandClass.h"

#include "engine/core/Clock.h"
#include "foundation/events/EventParams.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/utils/Utils.h"
#include "reporting/Reporters.h"
#include "server/QuillDebug.h"

namespace QuillbayTemplate {

void showToast(const std::string& msg)
{
    Send(KiteEventName::EventExceptionTip, std::make_shared<EventExceptionTip>(msg));
}
void closeToast(const std::string& msg)
{
    Send(KiteEventName::CloseEventExceptionTip, std::make_shared<CloseEventExceptionTip>(msg));
}

void ReportEnterClassInfo()
{
    QuillDebug::Log(Format("上报进课信息... {0}", Utils::ToGMTString(Clock::Now())));
    ReportManager::instance().Report<EnterClassInfoReport>();
}

}

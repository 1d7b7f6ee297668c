#include "speech/XVoice.h"

#include "foundation/events/KiteEventName.h"
#include "foundation/gearlib/Singleton.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "screens/stack/EventParams.h"
#include "speech/BizLangConfig.h"

namespace QuillbayTemplate {

FIELDS(XVoice, Object)
ALSO_NAMED(XVoice, XfVoiceJs, AzureJs, XunFeiBase)

static GearLib::Slot _instance, _offLineInstance;

static XVoice& Chosen(GearLib::Slot& front, const char* name)
{
    if (!front.instance) {
        const Class* kind = name ? Class::Find(name) : nullptr;
        front.instance = Own<Object>(kind ? static_cast<XVoice*>(kind->create()) : new XVoice);
    }
    return static_cast<XVoice&>(*front.instance);
}

XVoice& XVoice::Instance() { return Chosen(_instance, "XfWebSocket"); }
XVoice& XVoice::OffLineInstance() { return Chosen(_offLineInstance, IsUseOffLine() ? "XSAndroidVoice" : nullptr); }

void XVoice::Clear()
{
    OffLineResourcePath.clear();
    UseXsRemoteConfig = true;
    _offLineInstance.instance.Reset();
}

bool XVoice::IsUseOffLine()
{
    QuillDebug::Log("OffLineResourcePath===" + OffLineResourcePath);
    return UseXsRemoteConfig && !OffLineResourcePath.empty();
}

bool XVoice::IsUseXF()
{
    QuillDebug::Log("XfVoiceOnOff===" + ToText(RemoteConstants::xfVoiceOnOff));
    return RemoteConstants::xfVoiceOnOff;
}

void XVoice::ParseResult(const std::string& resultData)
{
    SendResult(KiteEventName::XFVoiceResult, BizLangConfig::Instance().ParseXfResult(resultData));
}

void XVoice::SendResult(const char* eventName, Shared<VoiceResultData> result)
{
    if (result)
        Send(eventName, std::make_shared<XFVoiceResult>(std::move(result)));
}

void XVoice::SaveRecordVoiceBytes(Bytes bytes)
{
    QuillDebug::Log("保存录音[SaveRecordVoiceBytes]");
    Send(KiteEventName::OnVoiceResponseCallback, std::make_shared<RecordVoiceResult>(std::move(bytes)));
}

}

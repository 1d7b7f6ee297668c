/*
 * Takes text from the host and passes it on: a judgement to the current XVoice, the service's
 * first message to an event, and sound, once decoded from Base64, to XVoice or a file. It keeps no
 * state, so the calls may come in any order.
 */
#include "speech/XunFeiResponse.h"

#include "engine/core/Base64.h"
#include "engine/storage/Files.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "screens/stack/EventParams.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

FIELDS(XunFeiResponse, Component, &XunFeiResponse::GetVoiceResult, &XunFeiResponse::SetOntResult,
    &XunFeiResponse::SendRecordVoiceBytes, &XunFeiResponse::ReportXFData, &XunFeiResponse::SaveBinaryFile)

void XunFeiResponse::GetVoiceResult(const std::string& resultData) { XVoice::Instance().ParseResult(resultData); }

void XunFeiResponse::SetOntResult(const std::string& resultData)
{
    QuillDebug::Log("【缺省】传入" + resultData);
    // The same event that XfWebSocket sends, so listeners need not know who holds the connection.
    Send(KiteEventName::XFDefaultVoiceResult, std::make_shared<XFDefaultVoiceResult>(resultData));
}

void XunFeiResponse::SendRecordVoiceBytes(const std::string& audioBase64)
{
    Bytes recording;
    // Bad text ends here, before the recording kept so far is replaced.
    if (!FromBase64(audioBase64, recording))
        return QuillDebug::LogError("the host's recording is no Base64");
    XVoice::SaveRecordVoiceBytes(std::move(recording));
}

void XunFeiResponse::ReportXFData(const std::string&)
{
    if (XVoice::ReportUse)
        XVoice::ReportUse();
}

bool XunFeiResponse::SaveBinaryFile(const std::string& bufferBase64)
{
    QuillDebug::Log(Folders::Data());
    Bytes content;
    // Nothing is written when the decoding fails. The file name is the same for each call.
    const bool isSaved
        = FromBase64(bufferBase64, content) && Files::Write(Files::Join(Folders::Data(), "1.mp3"), content);
    if (!isSaved)
        QuillDebug::LogError("the host's sound could not be saved");
    return isSaved;
}

}

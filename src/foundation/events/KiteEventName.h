/*
 * Constants for the names that events are registered and sent under. With them a misspelt name
 * fails to compile, where a misspelt string would just reach no handler.
 */
#pragma once

// The events of the framework. A name is its own text, but for two.
namespace QuillbayTemplate::KiteEventName {

// EVENT(CloseUI) defines CloseUI with the text "CloseUI", so renaming a constant changes its
// event's text too.
#define EVENT(name) inline constexpr const char* name = #name;
// Written out because constant and text differ, here in the first letter.
inline constexpr const char* FinishCloseUI = "finishCloseUI";
EVENT(StartAnswer)
EVENT(XFVoiceResult)
EVENT(XSVoiceResult)
EVENT(AzureVoiceResult)
EVENT(XFDefaultVoiceResult)
inline constexpr const char* OpenCourseUI = "DoOpenCourseUI";
EVENT(OpenCommonUI)
EVENT(CloseUI)
EVENT(StarClose)
EVENT(CloseStarUI)
EVENT(GameOver)
EVENT(OnVoiceResponseCallback)
EVENT(OnVoiceResponseGet)
EVENT(RecordStopItAndSave)
EVENT(EventPointerUp)
EVENT(EventTestRefresh)
EVENT(EventHomeWorkProRefresh)
EVENT(EventInBack)
EVENT(EventInMain)
EVENT(OpenVideoUIQuestion)
EVENT(SelectCoursePlayMoveAni)
EVENT(PPTEvent)
EVENT(TurnTableData)
EVENT(WriteStart)
EVENT(CloseStar)
EVENT(QuestionMoveInOverAction)
EVENT(EventExceptionTip)
EVENT(CloseEventExceptionTip)
EVENT(AssetDownloadError)
EVENT(InClassError)
EVENT(ForeceInClass)
EVENT(OpenUpGradePanel)
EVENT(IsPlayRecord)
#undef EVENT

}

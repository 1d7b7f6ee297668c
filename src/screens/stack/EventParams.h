#pragma once
#include "engine/core/Object.h"
#include "foundation/events/KiteEventManager.h"

// What the events carry that are neither a screen's opening nor its closing (those: UIHelp.h).
namespace QuillbayTemplate {

using namespace engine;

class BaseUI;
class QuestionLogicBase;
struct BaseErrorData;
struct CUResData;
struct DataBase;
struct OptionData;
struct VoiceResultData;

// ---- Speech and recordings

struct XFVoiceResult : BaseEventParams {
    Shared<QuillbayTemplate::VoiceResultData> VoiceResultData;
    XFVoiceResult(Shared<QuillbayTemplate::VoiceResultData> data = {}) : VoiceResultData(std::move(data)) { }
};
struct XFDefaultVoiceResult : BaseEventParams {
    std::string DefaultStr; // as the service sent it
    XFDefaultVoiceResult(std::string data) : DefaultStr(std::move(data)) { }
};
struct RecordVoiceResult : BaseEventParams {
    Bytes Data; // what was recorded
    RecordVoiceResult(Bytes data) : Data(std::move(data)) { }
};
struct StrEventParams : BaseEventParams {
    HAS_FIELDS
    std::string Data;
    StrEventParams(std::string data = {}) : Data(std::move(data)) { }
};

// ---- Notices

struct EventExceptionTip : BaseEventParams {
    std::string content;
    EventExceptionTip(std::string content) : content(std::move(content)) { }
};
struct CloseEventExceptionTip : EventExceptionTip {
    using EventExceptionTip::EventExceptionTip;
};
struct OpenUpGradeEvent : BaseEventParams {
    Shared<QuillbayTemplate::CUResData> CUResData;
    OpenUpGradeEvent(Shared<QuillbayTemplate::CUResData> data) : CUResData(std::move(data)) { }
};
struct AssetDownloadErrorEvent : BaseEventParams {
    Shared<BaseErrorData> ErrorData;
    AssetDownloadErrorEvent(Shared<BaseErrorData> data) : ErrorData(std::move(data)) { }
};

// ---- Touches and moves

struct EventPointerUp : BaseEventParams {
    int Index; // in its row
    EventPointerUp(int i) : Index(i) { }
};
struct SelectCoursePlayMoveEvent : BaseEventParams {
    std::string NextBgName;
    Action Over;
    bool IsAni;
    SelectCoursePlayMoveEvent(std::string nextBgName, bool isAni, Action action)
        : NextBgName(std::move(nextBgName)), Over(std::move(action)), IsAni(isAni)
    {
    }
};
struct RefreshSubmitTypeEvent : BaseEventParams {
    bool CanHit = false;
    Ptr<QuestionLogicBase> Logic;
    Shared<DataBase> Data;
    Action ClickSubmitAction;
};

// ---- The module's second family: an event may say for which target and screen it is meant

struct QuillEventParams : BaseEventParams {
    std::string TargetName, OwnUIName;
    QuillEventParams(std::string targetName = {}, std::string ownUIName = {})
        : TargetName(std::move(targetName)), OwnUIName(std::move(ownUIName))
    {
    }
};
struct QuillEventIntParams : QuillEventParams {
    int Index;
    QuillEventIntParams(int index, std::string targetName = {}, std::string ownUIName = {})
        : QuillEventParams(std::move(targetName), std::move(ownUIName)), Index(index)
    {
    }
};
struct QuillEventIntsParams : QuillEventIntParams {
    int Index2;
    QuillEventIntsParams(int index, int index2, std::string targetName = {}, std::string ownUIName = {})
        : QuillEventIntParams(index, std::move(targetName), std::move(ownUIName)), Index2(index2)
    {
    }
};
struct QuillEventBoolParams : QuillEventParams {
    bool IsRight;
    QuillEventBoolParams(bool isRight) : IsRight(isRight) { }
};
struct QuillEventVectorParams : QuillEventParams {
    Vec2 Vec;
    QuillEventVectorParams(float x, float y) : Vec { x, y } { }
};
struct QuillUiMoveParams : BaseEventParams {
    Ptr<BaseUI> Ui;
    QuillUiMoveParams(Ptr<BaseUI> ui) : Ui(ui) { }
};

// ---- The live class: what keeps the screens of teacher and pupils alike

// The state of a question's screen.
struct TemplateMirror : Record {
    HAS_FIELDS
    int64_t QId = 0;
    int OrderIndex = 0;
    std::string Mirror;
    std::string UId;
};

NAMED_ENUM(TopicEventSate, TopicStateStart = 1, TopicStateIn, TopicStateEnded)

// One message; Data is the JSON of a record below.
struct ClassInEvent : StrEventParams {
    HAS_FIELDS
    Shared<QuillbayTemplate::TemplateMirror> TemplateMirror;
    int TopicState = 0;
    bool IsRecord = true;
    int64_t qId = 0;
    std::string qName;
    bool IsSync = false;

    ClassInEvent() = default;
    ClassInEvent(std::string data, bool isSync) : StrEventParams(std::move(data)), IsSync(isSync) { }
    ClassInEvent(Shared<QuillbayTemplate::TemplateMirror> data) : TemplateMirror(std::move(data)) { }

    struct Content {
        std::string name, json; // of the record
    };
    std::optional<Content> GetContent() const; // none for what has no name
};

struct StartEventParams : BaseEventParams {
    HAS_FIELDS
    std::string Name = "StartEventParams";
    int seed = 0; // with which all sides shuffle alike
};
struct SoundBtnEventParams : BaseEventParams {
    HAS_FIELDS
    std::string Name = "SoundBtnEventParams";
};
struct ClickOptionEventParams : BaseEventParams {
    HAS_FIELDS
    std::string Name = "ClickOptionEventParams";
    Shared<OptionData> ClickOptionData;
    int OptionType = 0; // its position
};

}

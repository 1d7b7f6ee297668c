#pragma once
#include "lesson/OperationMirror.h"
#include "screens/stack/EventParams.h"

// What a live class and its screens tell each other.
namespace QuillbayTemplate {

struct ClassLiveEvent : Record {
    HAS_FIELDS
    std::string method; // what happened
    std::string handleData; // JSON
    Shared<OperationMirror> operationMirror;
    Shared<TemplateMirror> templateMirror;
};

// What the class hears of a question's way onto the screen.
struct CompleteState : ClassLiveEvent {
    HAS_FIELDS
    CompleteState();
};
struct QuestionOpenState : ClassLiveEvent {
    HAS_FIELDS
    QuestionOpenState();
};

struct CommitBtnEventParams { }; // a pupil has handed in

// The classroom's commands.
struct JumpToQId : Record {
    HAS_FIELDS
    int qId = 0;
};
struct RestartQId : Record {
    HAS_FIELDS
    int qId = 0;
};
struct ChangePptPage : Record {
    HAS_FIELDS
    int pageNum = 0;
};

}

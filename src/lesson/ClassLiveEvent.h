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

#include "lesson/ClassLiveEvent.h"

namespace QuillbayTemplate {

FIELDS(ClassLiveEvent, Record, method, handleData, operationMirror, templateMirror)
FIELDS(CompleteState, ClassLiveEvent)
FIELDS(QuestionOpenState, ClassLiveEvent)
FIELDS(JumpToQId, Record, qId)
FIELDS(RestartQId, Record, qId)
FIELDS(ChangePptPage, Record, pageNum)

static constexpr const char* complete = R"({"complete":1})";
CompleteState::CompleteState()
{
    method = "orvix_downloadComplete";
    handleData = complete;
}
QuestionOpenState::QuestionOpenState()
{
    method = "orvix_questionOpen";
    handleData = complete;
}

}

#include "lesson/ClassLiveEvent.h"

namespace QuillbayTemplate {

FIELDS(ClassLiveEvent, Record, method, handleData, operationMirror, templateMirror)
FIELDS(JumpToQId, Record, qId)
FIELDS(RestartQId, Record, qId)
FIELDS(ChangePptPage, Record, pageNum)

}

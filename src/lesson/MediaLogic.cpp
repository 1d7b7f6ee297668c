#include "lesson/MediaLogic.h"

#include "foundation/events/KiteEventManager.h"
#include "foundation/events/QuillEventName.h"

namespace QuillbayTemplate {

FIELDS(MediaLogic, SimpleBaseLogic)

void MediaLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    OpenUI(data);
}

void MediaLogic::QuestionSuccess() { Send(QuillEventName::LiveQuestionDone); }

}

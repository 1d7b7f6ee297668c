/*
 * Keeps a film's place among its questions, in two layouts. In the newer one the screen drives: it
 * asks for a question by index and reports how many are done, and the lesson goes on once that
 * reaches their number. In the older one the lesson starts the logic again between questions, and
 * NowIndex decides whether the film goes on or begins.
 */
#include "questions/video/VideoLogic.h"

#include "foundation/UIName.h"
#include "foundation/events/QuillEventName.h"
#include "lesson/LogicMng.h"
#include "questions/video/VideoUI.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(NewVideoLogic, SimpleBaseLogic)
FIELDS(VideoLogic, SimpleBaseLogic)
FIELDS(VideoEventData, Record, Index)
FIELDS(VideoEventParams, BaseEventParams, Data)

void NewVideoLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    _currentData = data.As<DataVideo>();
    OpenUI(data);
}

void NewVideoLogic::OpenVideoQuestionUI(int index)
{
    const Shared<DataBase> question = _currentData->QuestionList[index]->Data;
    question->LogicBase->StartLogic(question);
}

void NewVideoLogic::QuestionSuccess(int index)
{
    _currentData->NowIndex = index;
    if (CheckIsEndQuestion(index))
        LogicMng::Instance()->QuestionSuccessFunc();
}

// ---- The older layout

void VideoLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    const auto video = data.As<DataVideo>();
    // The same record with questions left means a return from a question. Of two questions,
    // NowIndex 1 goes on, while 2 begins the film again from 0.
    if (std::exchange(CurData, video) == video && IsNeedControl())
        return QuestionSuccess();
    if (video)
        video->NowIndex = 0;
    const Ptr<Node> own = KiteResManager::Instance()->LoadUiPrefab(UIName::VideoUI); // a package may have one
    // The package's prefab is taken only if it carries a VideoUI.
    _currentPrefabName = own && own->Get<VideoUI>() ? UIName::VideoUI : "VideoPrefab/VideoUI";
    OpenUI(data);
}

bool VideoLogic::IsNeedControl() { return CurData && CurData->NowIndex < int(CurData->QuestionList.size()); }

// Whatever question is still open closes itself.
void VideoLogic::QuestionSuccess()
{
    const auto place = std::make_shared<VideoEventParams>(CurData->NowIndex);
    Send(QuillEventName::QuestionDone, place);
    Send(QuillEventName::VideoNeedPlay, place);
}

void VideoLogic::StartNextQuestion()
{
    // Needs a question left, as IsNeedControl tells. NowIndex moves on before the question starts:
    // from 0, question 0 starts and 1 is kept for the return.
    const Shared<DataBase> question = CurData->QuestionList[CurData->NowIndex++]->Data;
    question->LogicBase->StartLogic(question);
}

}

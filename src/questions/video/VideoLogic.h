#pragma once
#include "data/LiveData.h"
#include "foundation/events/KiteEventManager.h"
#include "lesson/SimpleBaseLogic.h"

namespace QuillbayTemplate {

// A film that stops for questions, which its own screen shows inside it. NowIndex of the record counts those that are
// done.
class NewVideoLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override;
    void OpenVideoQuestionUI(int index); // its own logic asks it; throws when that is not possible
    using SimpleBaseLogic::QuestionSuccess;
    void QuestionSuccess(int index); // so many are done; after the last one the lesson goes on
    bool CheckIsEndQuestion(int index) const { return index >= int(_currentData->QuestionList.size()); }

private:
    Shared<DataVideo> _currentData;
};

// The same in the older layout: each question has the screen that it has outside a film, and in between the lesson
// starts this logic again. NowIndex is the question that comes next.
class VideoLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override;
    bool IsNeedControl() override;
    void QuestionSuccess() override; // the film goes on
    void StartNextQuestion();

private:
    Shared<DataVideo> CurData;
};

// Where a film of the older layout goes on.
struct VideoEventData : Record {
    HAS_FIELDS
    int Index = 0;
};
struct VideoEventParams : BaseEventParams {
    HAS_FIELDS
    Shared<VideoEventData> Data = std::make_shared<VideoEventData>();

    VideoEventParams(int index = 0) { Data->Index = index; }
};

}

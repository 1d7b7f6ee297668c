#include "lesson/SlidingStage.h"
#include "questions/video/NewVideoUI.h"
#include "questions/video/VideoUI.h"

// Where films are put on stage. What the older layout shows over them is taken by the stage of simple questions.
namespace QuillbayTemplate {

class QuestionNewVideoMgr : public SlidingStage {
    HAS_FIELDS
public:
    bool Takes(BaseUI& next) const override { return dynamic_cast<NewVideoBaseUI*>(&next); }
};
FIELDS(QuestionNewVideoMgr, SlidingStage)

class QuestionVideoMgr : public SlidingStage {
    HAS_FIELDS
public:
    bool Takes(BaseUI& next) const override { return dynamic_cast<VideoUI*>(&next); }
};
FIELDS(QuestionVideoMgr, SlidingStage)

}

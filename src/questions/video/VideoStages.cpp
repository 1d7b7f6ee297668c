#include "data/DataSimple.h"
#include "lesson/Backdrop.h"
#include "lesson/SlidingStage.h"
#include "questions/video/NewVideoUI.h"
#include "questions/video/VideoUI.h"
#include "resources/KiteResManager.h"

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
    void Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data) override;

    // The background over the film becomes the next question's, or leaves. False when nothing changes.
    bool TryMoveBg(Shared<DataSimple> current, Shared<DataSimple> next);
    void PlayBgMove(const std::string& newBgName);

private:
    Ptr<VideoUI> _videoUi;
};
FIELDS(QuestionVideoMgr, SlidingStage)

void QuestionVideoMgr::Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data)
{
    _videoUi = next.As<VideoUI>();
    SlidingStage::Prepare(next, data);
}

bool QuestionVideoMgr::TryMoveBg(Shared<DataSimple> current, Shared<DataSimple> next)
{
    if (!_videoUi || !_videoUi->ImageBg->GetNode().IsShown() || (current && next && current->BgName == next->BgName))
        return false;
    const Ptr<Node> background = &_videoUi->ImageBg->GetNode();
    if (next)
        PlayBgMove(next->BgName);
    else
        MoveTo(background, { -background->Width(), 0 }, Seconds(UIConstants::MoveTime));
    return true;
}

void QuestionVideoMgr::PlayBgMove(const std::string& newBgName)
{
    SlideInBackground(_videoUi->ImageBg, KiteResManager::Instance()->LoadBgImage(_videoUi, newBgName));
}

}

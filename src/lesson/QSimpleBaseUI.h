#pragma once
#include "engine/ui/Text.h"
#include "lesson/LiveQuestionUI.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

class HomeWorkProgressMgr;
class SimpleBaseLogic;
class TextNode;

// The base of the screens that ask one simple question. The stage slides them in and starts them; from then on the
// pupil may act, even while the question is still being asked.
class QSimpleBaseUI : public LiveQuestionUI {
    HAS_FIELDS
public:
    Ptr<Image> ImageBg; // when there is one, the screen slides as far as it is wide
    Ptr<Text> ShowIntroduceText; // in a frame of its own
    Ptr<TextNode> ShowIntroduceTextNode;

    Ptr<SimpleBaseLogic> SimpleLogic;
    bool IsCanCtrl = false; // the pupil may act
    bool ThisQIsOver = false; // and has done the right thing
    // For screens that listen to the pupil: the microphone was tried, the opening has been heard.
    bool ThisHasCheckNoRecord = false, TiSoundHadPlayOver = false;

    using LiveQuestionUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> dataBase) override;
    Task<> OnStart() override;
    Task<> Close() override;
    Ptr<BaseUI> GetNowShowUI() override { return this; }

    Task<> MoveIn(Ptr<QuestionBaseUI> current) override;
    Task<> MoveOut(Ptr<QuestionBaseUI> next) override;
    std::string GetBgName() override { return SimpleData ? SimpleData->BgName : ""; }
    void SetBgName(const std::string& bgName); // packaged lessons only: others say it themselves

    // The question is introduced, then asked.
    Task<> PlayStartAudio() override;
    virtual Task<> PlayIntroduceSound();
    virtual Task<> PlayStemAudio();
    void SetIntroduceText(const DataSimple& data);

    Task<> PlayErrorSound() { return PlayUISound("error"); }
    Task<> PlaySuccessSound() { return PlayUISound("right"); }
    Task<> PlayReplaySound() { return PlayUISound("replay"); }
    Task<> PlayRecordTipSound() { return PlayUISound("recordStarTip"); }
    Task<> PlayGoodAudio(int num) { return PlayUISound("good" + ToText(num)); }
    virtual Task<> PlayStarUI(int starnum); // until the stars have gone

    bool IsUseProgress() const; // in homeworks, unless the screen has no room for it
    void SetUseProgress(bool on) { _isUserProgress = on; }
    void OpenCurseProgress();

    void WhenDisabled() override;

protected:
    std::string UseNewBackground(); // the current one, whatever the question says

private:
    Task<> Slide(float from, float to); // in widths

    bool _isUserProgress = true;
    Ptr<HomeWorkProgressMgr> _curseProgress;
};

}

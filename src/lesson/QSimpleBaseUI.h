#pragma once
#include "engine/ui/Text.h"
#include "lesson/LiveQuestionUI.h"

namespace engine {
class Button;
class Image;
}

namespace QuillbayTemplate {

class HomeWorkProgressMgr;
class QuestionLogicBase;
class SimpleBaseLogic;
class TextNode;

// Which of a question's sounds is heard; where it has none of the first kind, it is the second.
NAMED_ENUM(Heard, Nothing, Question, Answer, QuestionElseAnswer, EndElseAnswer, EndElseQuestion)
// When the sound button is there.
NAMED_ENUM(SoundButton, Always, FromFirstSound, IfQuestionSounds)
// The question's own background, or the one that all current screens share.
NAMED_ENUM(Background, Own, New, NewWhenStreamed)

// The base of the screens that ask one simple question. The stage slides them in and starts them; from then on the
// pupil may act, even while the question is still being asked. What differs from screen to screen stands in their
// templates, as far as it can. Activities and games have such screens as pages inside theirs.
class QSimpleBaseUI : public LiveQuestionUI {
    HAS_FIELDS
public:
    Ptr<Text> ShowIntroduceText; // in a frame of its own
    Ptr<TextNode> ShowIntroduceTextNode;
    Ptr<Button> SoundBtn; // says the question again
    SoundButton soundButton = SoundButton::Always;

    Background background = Background::Own;
    Heard stem = Heard::QuestionElseAnswer; // at first
    Heard repeated = Heard::QuestionElseAnswer; // by the sound button
    Heard end = Heard::EndElseAnswer; // after the stars
    float pauseAfterSound = 0; // in seconds, before what follows one of these

    Ptr<SimpleBaseLogic> SimpleLogic;
    Ptr<QuestionLogicBase> WholeLogic; // of a page: it goes through all questions of the entry
    bool IsCanCtrl = false; // the pupil may act
    bool ThisQIsOver = false; // it is answered, and takes nothing more
    // For screens that listen to the pupil: the microphone was tried, the opening has been heard.
    bool ThisHasCheckNoRecord = false, TiSoundHadPlayOver = false;

    using LiveQuestionUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> dataBase) override;
    virtual void InitUI(Shared<DataSimple> question, Ptr<QuestionLogicBase> wholeLogic); // as a page
    Task<> Close() override;
    Ptr<BaseUI> GetNowShowUI() override { return this; }

    std::string GetBgName() override;
    void SetBgName(const std::string& bgName); // packaged lessons only: others say it themselves

    // The question is introduced, then asked.
    Task<> PlayStartAudio() override;
    virtual Task<> PlayIntroduceSound();
    virtual Task<> PlayStemAudio() { return PlayAudio(Sound(stem)); }
    void SetIntroduceText(const DataSimple& data);

    Task<> PlayAudio(std::string source) override; // the sound button shows it
    Task<> PlayEndAudio() override { return PlayAudio(Sound(end)); }
    void StopSoundPlay() override;
    void SetSoundBtEvent() override;

    virtual Task<> PlayErrorSound() { return PlayUISound("error"); }
    virtual Task<> PlaySuccessSound() { return PlayUISound("right"); }
    Task<> PlayReplaySound() { return PlayUISound("replay"); }
    Task<> PlayRecordTipSound() { return PlayUISound("recordStarTip"); }
    Task<> PlayGoodAudio(int num) { return PlayUISound("good" + ToText(num)); }
    virtual Task<> PlayStarUI(int starnum); // until the stars have gone

    void QuestionSuccess(); // what follows begins, once, unless another question is on already

    bool IsUseProgress() const; // in homeworks, unless the screen has no room for it
    void SetUseProgress(bool on) { _isUserProgress = on; }
    void OpenCurseProgress();

    void WhenDisabled() override;

protected:
    virtual bool HoldsQuestions() const { return false; } // its record is none, and the screen opens those in it
    // Lays out the question, whose record and logic are there. What it throws leaves the question out of the lesson.
    virtual void Build() { }

    // The one end of a question: nothing more is taken, then come praise, stars, the last words and the next question.
    Task<> Finish();
    Task<> OpenStarUi(); // as many as were earned

    void ShowSoundButton(); // or not, as the question begins
    std::string Sound(Heard what) const;
    QuillbayConstant::SubQuestionType PanelType() const; // throws when the record has none

private:
    void OnSoundBtn();
    void ShowSound(bool isPlaying); // on the sound button

    bool _isUserProgress = true;
    Ptr<HomeWorkProgressMgr> _curseProgress;
    int turn = 0; // of the lesson, in which the question was opened
    bool hasSucceeded = false;
    int soundsPlayed = 0;
};

}

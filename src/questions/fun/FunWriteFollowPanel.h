#pragma once
#include "data/TemplateResources.h"
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

class SingleWordGuideCtrl;
class WriteFollowUi;
struct WriteFollowParams;

// Characters are written on a stage, and somebody there takes part in it, stroke by stroke.
class FunWriteFollowPanel final : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<SingleWordGuideCtrl> GuideImage;
    Ptr<WriteFollowUi> funWriteFollow; // the paper

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { co_return; }
    Task<> PlayStemAudio() override { co_return; }
    void RegisterEventMessage() override;

protected:
    void Build() override;

private:
    // What the paper tells.
    void PlayIdleAniQiDai() { PlayIdle(1); } // a stroke begins
    void PlayIdleAni() { PlayIdle(0); } // a stroke has ended
    Task<> PlayStageAni(Shared<WriteFollowParams> stroke); // a stroke was written as it should
    void WriteEnd(Shared<WriteFollowParams> end); // the last stroke was written
    Task<> PlayEndAnima(); // the stars have gone

    bool HasStrokes() const;
    SpineAniList Idle() const; // what it does meanwhile: usually, and perhaps while a stroke is written
    Task<> PlayIdle(int index);

    Action WriteOneEnd; // the paper waits for it after the last stroke
    int stages = 0; // strokes that were written
};

}

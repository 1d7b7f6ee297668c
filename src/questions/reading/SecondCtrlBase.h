#pragma once
#include "data/DataSimple.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// A control inside a question's screen that says things by itself. Who awaits a sound goes on when it is over.
class SecondCtrlBase : public BaseUI {
    HAS_FIELDS
public:
    Shared<DataSimple> SimpleData; // what it shows
    bool IsCanCtrl = false; // the pupil may act

    virtual void Init(Shared<DataSimple> data);
    virtual void PlayStartAudio() { IsCanCtrl = true; }
    virtual Task<> PlayAudio(std::string source); // ends the question's sound before it
    virtual void StopSoundPlay();
    Task<> PlayErrorSound() { return PlayPrompt("error"); }

protected:
    Task<> PlaySuccessSound() { return PlayPrompt("right"); }
    Task<> PlayReplaySound() { return PlayPrompt("replay"); }
    Task<> PlayRecordTipSound() { return PlayPrompt("recordStarTip"); }
    Task<> PlayGoodAudio(int num) { return PlayPrompt("good" + ToText(num)); }

private:
    Task<> PlayPrompt(std::string name);
};

}

#pragma once
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

class CatchDollMgr;
class CountIn;
class WordPlate;

// The pupil presses, the claw fetches a doll, and out of the gift box comes the answer's word. The next press asks for
// the next one.
class FunLeadingEduCatchDoll : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<CatchDollMgr> catchDollMgr;
    Ptr<CountIn> StartPanel;
    Ptr<WordPlate> showTextTxtRoot;

    Task<> PlayStartAudio() override;
    void SetSoundBtEvent() override; // the word again; before there was any, what is to be done

protected:
    void Build() override;

private:
    Task<> PlayRight();
    Task<> FlyRightText();

    int caught = 0; // since the first question
};

}

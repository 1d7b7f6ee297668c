#pragma once
#include "questions/fun/QFunSecondBaseUI.h"
#include "questions/reading/ReadFollowBase.h"

namespace QuillbayTemplate {

// The base of the games in which something happens first, and then a word is read aloud. Each begins the reading in its
// own time; the activity goes on when it is over.
class FunSecondReadFollowBase : public FunPage<ReadFollowBase> {
    HAS_FIELDS
public:
    FunSecondReadFollowBase();
    Task<> PlayStemAudio() override { co_return; }

protected:
    void ReadOver() override;
    bool IsFirst() const; // of the activity's questions
};

}

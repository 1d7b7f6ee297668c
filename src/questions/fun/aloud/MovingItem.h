#pragma once
#include "questions/fun/QwItemBase.h"

namespace QuillbayTemplate {

// Moves past, to be caught if it has a word: then it was given an option.
class MovingItem : public QwItemBase {
    HAS_FIELDS
public:
    virtual float PlayIdleLoop(float delay) = 0; // sets off after so many seconds; tells after how many it is gone
    virtual Task<> BeShot() = 0; // without a word: it goes on
};

}

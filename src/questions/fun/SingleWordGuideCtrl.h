#pragma once
#include "screens/animation/FunGuideBase.h"

namespace QuillbayTemplate {

// A guide that looks where it goes, to the right as it was drawn.
class SingleWordGuideCtrl : public FunGuideBase {
    HAS_FIELDS
public:
    SingleWordGuideCtrl() { front = 1; }

    Task<> PlayMoveIn(); // its start, without turning
    Task<> PlaySuccessAni(); // a hop, also of a picture
};

}

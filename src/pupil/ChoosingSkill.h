#pragma once
#include "pupil/Pupil.h"

namespace QuillbayTemplate {

class OptionCard;

Ptr<OptionCard> FindOption(const Node& among, bool isRight); // the first one, or none

// Taps that one, of the whole screen.
Task<> Choose(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly);

}

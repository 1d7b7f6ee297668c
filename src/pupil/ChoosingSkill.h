#pragma once
#include "pupil/Pupil.h"

namespace QuillbayTemplate {

// Taps the first of a screen's options that is right, or wrong.
Task<> Choose(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly);

}

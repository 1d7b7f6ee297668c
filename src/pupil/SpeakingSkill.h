#pragma once
#include "pupil/Pupil.h"

namespace QuillbayTemplate {

// The next recording hears the pupil say what a question wants to be read. Tells how long that takes.
Seconds GetReadyToSpeak(Ptr<QSimpleBaseUI> question);

}

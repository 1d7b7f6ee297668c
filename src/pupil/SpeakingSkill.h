#pragma once
#include "pupil/Pupil.h"

namespace QuillbayTemplate {

// The next recording hears the pupil say what a question wants to be read. Tells how long that takes.
Seconds GetReadyToSpeak(Ptr<QSimpleBaseUI> question);

// The pupil says again what it has heard, and then that it has finished. How well it reads is for others to judge:
// wrongly is a single reading.
Task<> SayAgain(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> question, bool rightly);

}

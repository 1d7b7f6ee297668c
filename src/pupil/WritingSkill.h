#pragma once
#include "pupil/Pupil.h"

namespace QuillbayTemplate {

class WriteFollowUi;

enum class Handwriting { Neat, Wobbling, Backwards, WrongOrder }; // the latter writes the last stroke first

// The stroke that is asked, or what this hand takes for it.
Task<> WriteStroke(Ptr<WriteFollowUi> screen, Handwriting hand, float pace = 700); // units of the panel a second

// The whole character. Wrongly: one attempt at a stroke, from its end to its beginning.
Task<> Write(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> question, bool rightly);

}

#include "questions/writing/StrokeTip.h"

#include "engine/core/Clock.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(StrokeTip, Component, dur)

void StrokeTip::ShowTip(const std::string& text, bool show)
{
    isShowing = show;
    showTime = Clock::Time();
    tip->SetText(show && iss ? text : "");
}

void StrokeTip::Setisshowtip(bool on)
{
    iss = on;
    QuillDebug::Log(Format("isshowtip = {0}", on));
}

void StrokeTip::EveryFrame()
{
    if (isShowing && Clock::Time() - showTime > dur)
        ShowTip("", false);
}

}

#include "launch/FrameRate.h"

#include "engine/core/Loop.h"
#include "engine/core/Text.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

using namespace engine;

void Utils::SetTargetFrame(int frame)
{
    Loop::SetTargetRate(frame);
    QuillDebug::Log(Format("set targetFrameRate: {0}", frame));
}

}

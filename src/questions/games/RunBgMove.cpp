#include "questions/games/RunBgMove.h"

#include "engine/core/Clock.h"

namespace QuillbayTemplate {

FIELDS(RunBgMove, Component, fact, drift)
ALSO_NAMED(RunBgMove, RacingCarMoveSkyCtrl)

void RunBgMove::Show(float way)
{
    const auto& pictures = GetNode().Children();
    const float width = pictures.empty() ? 0 : pictures[0]->Width(), round = width * float(pictures.size());
    for (size_t i = 0; i < pictures.size(); ++i) {
        const float x = std::fmod(float(i) * width - way * fact, round);
        pictures[i]->SetLocalPosition({ (x < 0 ? x + round : x) - width * 1.25f, 0 });
    }
}

void RunBgMove::EveryFrame()
{
    if (drift)
        Show(drifted += drift * float(Clock::FrameTime()));
}

}

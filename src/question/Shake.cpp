#include "question/Shake.h"

namespace QuillbayTemplate {

using namespace engine;

Ptr<Tween> Shake(Ptr<Node> panel)
{
    Tween::KillAll(*panel);
    const Ptr<Sequence> shake = Sequence::Start(panel.Get());
    for (const float x : { -19.f, 21.f, -9.f, 11.f })
        shake->Then(MoveXTo(panel, x, 0.1s)->SetEase(Eases::InOutCubic));
    for (const float x : { -4.f, 6.f })
        shake->Then(MoveXTo(panel, x, 0.05s)->SetEase(Eases::InOutCubic));
    shake->OnEnd(On(panel.Get(), [panel] { panel->SetLocalPosition({}); }));
    return shake;
}

}

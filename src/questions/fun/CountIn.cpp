#include "questions/fun/CountIn.h"

#include "lesson/Motions.h"

namespace QuillbayTemplate {

FIELDS(CountIn, Component, number, disc)

Task<> CountIn::Play(CancelToken ct)
{
    GetNode().SetShown(true);
    for (int left = 3; left > 0; --left) {
        number->SetText(ToText(left));
        PopIn(*disc);
        co_await Delay(1.1s / 3, ct);
    }
    GetNode().SetShown(false);
}

}

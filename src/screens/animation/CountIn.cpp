#include "screens/animation/CountIn.h"

#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(CountIn, Component, number, disc, step, last)
ALSO_NAMED(CountIn, BulletGameStart)

Task<> CountIn::Play(CancelToken ct)
{
    GetNode().SetShown(true);
    for (const std::string& text : { std::string("3"), std::string("2"), std::string("1"), last }) {
        if (text.empty())
            break;
        number->SetText(text);
        PopIn(*disc);
        co_await Delay(Seconds(step), ct);
    }
    GetNode().SetShown(false);
}

}

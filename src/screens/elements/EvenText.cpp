#include "screens/elements/EvenText.h"

#include "engine/ui/SizeFitter.h"

namespace QuillbayTemplate {

FIELDS(EvenText, Text)

float EvenText::PreferredWidth()
{
    const float inOneLine = Text::PreferredWidth();
    const Ptr<SizeFitter> fitter = Get<SizeFitter>();
    const Vec2 most = fitter ? fitter->most : Vec2();
    if (most.x <= 0 || inOneLine <= most.x)
        return inOneLine;
    const Measured now { GetText(), most, FontSize() };
    if (std::exchange(measured, now) != now) {
        const bool isSmaller = most.y > 0 && HeightOf(GetText(), most.x) > most.y; // and needs all the room
        width = isSmaller ? most.x : EvenWidth(FontSize(), most.x);
    }
    return width;
}

}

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
    if (measured == now)
        return width;
    measured = now;
    width = most.x;
    const float height = HeightOf(GetText(), width);
    if (most.y > 0 && height > most.y) // it will be smaller, and needs all the room
        return width;
    for (float tooNarrow = 0, step = width / 2; step > 4; step = (width - tooNarrow) / 2) {
        const float tried = tooNarrow + step;
        (HeightOf(GetText(), tried) > height ? tooNarrow : width) = tried;
    }
    return width;
}

}

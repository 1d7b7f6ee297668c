#include "screens/elements/ButtonPointer.h"

#include "foundation/events/KiteEventName.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

FIELDS(ButtonPointer, Component, Images, Index, SpriteOnPointerEnter, SpriteOnPointerExit, ButtonStar, ImagePositions)

void ButtonPointer::WhenEnabled()
{
    _hasClick = _inRect = false;
    Show(Index, Index + 1, SpriteOnPointerExit);
    Listen(this, KiteEventName::EventPointerUp, &ButtonPointer::Freeze);
}

void ButtonPointer::Show(size_t from, size_t to, Ptr<Sprite> sprite)
{
    for (size_t i = from; i < to; ++i)
        Images[i]->SetSprite(sprite);
}

void ButtonPointer::OnPointerEnter(const PointerEvent&)
{
    if (_hasClick || !SpriteOnPointerEnter)
        return;
    _inRect = true;
    Show(0, Index + 1, SpriteOnPointerEnter);
}

void ButtonPointer::OnPointerExit(const PointerEvent&)
{
    if (_hasClick || !SpriteOnPointerExit)
        return;
    _inRect = false;
    Show(Index, Images.size(), SpriteOnPointerExit);
}

void ButtonPointer::OnPointerUp(const PointerEvent&)
{
    if (_hasClick || !_inRect)
        return;
    Send(KiteEventName::EventPointerUp, std::make_shared<EventPointerUp>(Index));
    Show(0, Index + 1, SpriteOnPointerEnter);
    Show(Index + 1, Images.size(), SpriteOnPointerExit);
}

}

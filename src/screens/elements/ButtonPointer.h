#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace QuillbayTemplate {

using namespace engine;

// One star of a row that rates something: the row lights up to the star below the pointer, and stays as it is once one
// was chosen.
class ButtonPointer : public Component, public TakesHovering, public TakesPresses {
    HAS_FIELDS
public:
    List<Ptr<Image>> Images; // of the whole row
    int Index = 0; // this star's place in the row
    Ptr<Sprite> SpriteOnPointerEnter, SpriteOnPointerExit; // lit, and not
    Ptr<Button> ButtonStar; // templates name it and the positions, which nothing needs here
    List<float> ImagePositions;

    void WhenEnabled() override;
    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;

private:
    void Show(size_t from, size_t to, Ptr<Sprite> sprite);
    void Freeze() { _hasClick = true; }

    bool _hasClick = false, _inRect = false;
};

}

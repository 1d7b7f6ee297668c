/*
 * Puts the mask at its starting scale, tweens it to the other, and finishes with the tween.
 */
#include "questions/video/FlashCtrl.h"

#include "engine/motion/Tween.h"

namespace QuillbayTemplate {

FIELDS(FlashCtrl, Component, MaskImage, Time)

Task<> FlashCtrl::Scale(float from, float to)
{
    MaskImage->GetNode().SetScale(from);
    co_await ScaleTo(&MaskImage->GetNode(), to, Seconds(Time))->End();
}

}

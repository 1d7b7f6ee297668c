#pragma once
#include "engine/ui/Pointer.h"
#include "screens/stack/ItemBase.h"

namespace QuillbayTemplate {

// How templates call what belongs to a tile, and its motions.
namespace Util {
inline constexpr const char* Prefab = "UI/GameUI/"; // where they lie
inline constexpr const char* Item = "Item";
inline constexpr const char* Pressed = "Pressed";
inline constexpr const char* Exit = "Exit";
}

// A button that gives way to the finger, and acts a moment later. It comes and goes with a motion.
class AnimatedButton final : public ItemBase, public TakesPresses {
    HAS_FIELDS
public:
    bool interactable = true;
    Event<> onClick;

    void OnPointerDown(const PointerEvent& event) override;
    Task<> Press();
    void InvokeOnClickAction() { onClick(); }

    void Appear();
    Task<> Exit(); // until it is gone
    bool CheckPlayExit() const { return isGoing; }

private:
    bool isGoing = false;
};

}

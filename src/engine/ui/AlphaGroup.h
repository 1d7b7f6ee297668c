#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Fades everything below it, and can let taps pass through or keep buttons from working.
class AlphaGroup final : public Component {
    HAS_FIELDS
public:
    float alpha = 1;
    bool catchesTaps = true;
    bool interactable = true;

    static bool IsInteractable(const Node& node); // no group above it says otherwise
    static bool IsSeen(const Node& node);
    void ShowIn(DrawList& list) override;
};

}

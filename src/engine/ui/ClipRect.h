#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Nothing below it is drawn, or tapped, outside its node's rectangle.
class ClipRect final : public Component {
    HAS_FIELDS
public:
    void ShowIn(DrawList& list) override;
};

}

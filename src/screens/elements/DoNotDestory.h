#pragma once
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

// A node with this component stays when the scene changes.
class DoNotDestory : public engine::Component {
    HAS_FIELDS
public:
    void WhenCreated() override;
};

}

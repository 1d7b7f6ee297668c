#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// Three, two, one: over what waits behind it, in 1.1 seconds.
class CountIn final : public Component {
    HAS_FIELDS
public:
    Ptr<Text> number;
    Ptr<Node> disc; // what it stands on

    Task<> Play(CancelToken ct);
};

}

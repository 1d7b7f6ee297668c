#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// Three, two, one: over what waits behind it.
class CountIn final : public Component {
    HAS_FIELDS
public:
    Ptr<Text> number;
    Ptr<Node> disc; // what it stands on
    float step = 1.1f / 3; // in seconds
    std::string last; // a word after the numbers

    Task<> Play(CancelToken ct);
};

}

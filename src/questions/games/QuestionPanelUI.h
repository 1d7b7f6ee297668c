#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

using namespace engine;

// A panel that hangs from the upper edge of the screen, and slides in and out. Its node is anchored there, with its
// pivot at the top.
class QuestionPanelUI final : public Component {
    HAS_FIELDS
public:
    float speed = 500; // in canvas units a second
    float behind = 0; // how much of it stays behind the edge

    Task<> QuestionPanelDown(CancelToken ct); // from above, wherever it was
    Task<> QuestionPanelUp(CancelToken ct); // in the end the panel is hidden

private:
    Task<> Slide(float y, CancelToken ct);
};

}

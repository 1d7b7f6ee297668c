#include "engine/ui/AlphaGroup.h"

#include "engine/scene/Node.h"
#include "engine/ui/DrawList.h"

namespace engine {

FIELDS(AlphaGroup, Component, alpha, catchesTaps, interactable)

void AlphaGroup::ShowIn(DrawList& list)
{
    list.Current().alpha *= alpha;
    if (alpha < 1)
        list.Current().fade = this;
    list.Current().catchesTaps &= catchesTaps;
}

bool AlphaGroup::IsInteractable(const Node& node)
{
    for (Ptr<Node> above = const_cast<Node*>(&node); above; above = above->Parent()) {
        const Ptr<AlphaGroup> group = above->Get<AlphaGroup>();
        if (group && group->IsOn() && !group->interactable)
            return false;
    }
    return true;
}

}

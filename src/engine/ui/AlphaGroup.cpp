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

static bool AllGroupsAbove(const Node& node, bool (*holds)(const AlphaGroup&))
{
    for (Ptr<Node> above = const_cast<Node*>(&node); above; above = above->Parent()) {
        const Ptr<AlphaGroup> group = above->Get<AlphaGroup>();
        if (group && group->IsOn() && !holds(*group))
            return false;
    }
    return true;
}
bool AlphaGroup::IsInteractable(const Node& node)
{
    return AllGroupsAbove(node, [](const AlphaGroup& group) { return group.interactable; });
}
bool AlphaGroup::IsSeen(const Node& node)
{
    return AllGroupsAbove(node, [](const AlphaGroup& group) { return group.alpha > 0; });
}

}

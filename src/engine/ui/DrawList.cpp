/*
 * Walks the visible root canvases, lets each active component add graphics, clips or groups, and
 * sorts the groups from back to front. The components of a node change one current shade, which
 * its graphics and children take over and which is put back afterwards. ForEach and IsClipped read
 * what the last Build left.
 */
#include "engine/ui/DrawList.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Camera.h"

namespace engine {

View DrawList::Shade::GetView() const { return camera ? camera->GetView() : View(); }

void DrawList::Build()
{
    used = 0;
    clips.clear();
    for (const Own<Node>& root : Scenes::Roots()) {
        const Ptr<Canvas> canvas = root->IsVisible() ? root->Get<Canvas>() : nullptr;
        if (!canvas)
            continue;
        shade = {};
        StartGroup(canvas->Layer(), canvas->Order());
        Visit(*root);
    }
    sorted.clear();
    for (size_t i = 0; i < used; ++i)
        sorted.push_back(i);
    // The index settles ties, so equal groups keep the order of the tree; std::sort alone promises
    // none.
    const auto before = [this](size_t a, size_t b) {
        return std::tuple(groups[a].layer, groups[a].order, a) < std::tuple(groups[b].layer, groups[b].order, b);
    };
    std::sort(sorted.begin(), sorted.end(), before);
}

void DrawList::StartGroup(SortingLayer layer, int order)
{
    if (used == groups.size())
        groups.emplace_back();
    group = used++;
    groups[group].layer = layer;
    groups[group].order = order;
    groups[group].entries.clear();
}

void DrawList::ClipTo(const Node& node)
{
    // The clips form a chain by index: inside clip 0, a new one stores 0 as its outer and becomes
    // clip 1.
    clips.push_back({ &node, shade.clip });
    shade.clip = int(clips.size()) - 1;
}

void DrawList::Visit(const Node& node)
{
    const Shade outer = shade;
    const size_t outerGroup = group;
    size_t first = groups[group].entries.size();
    for (const Own<Component>& component : node.Components()) {
        if (component->IsActive())
            component->ShowIn(*this);
    }
    if (group != outerGroup) { // the node's own pictures belong to its canvas, too
        // Taken only after the components ran, since StartGroup may move the groups in memory.
        auto &before = groups[outerGroup].entries, &now = groups[group].entries;
        now.insert(now.begin(), before.begin() + first, before.end());
        before.resize(first);
        first = 0;
    }
    // The shade is final only now, whatever the order of the components.
    for (size_t i = first; i < groups[group].entries.size(); ++i)
        groups[group].entries[i].shade = shade;
    for (const Own<Node>& child : node.Children()) {
        if (child->IsVisible() && child->Scale().x
            && child->Scale().y) // squeezed to nothing, it catches no taps either
            Visit(*child);
    }
    shade = outer;
    group = outerGroup;
}

bool DrawList::IsClipped(const Shade& shade, Vec2 rootPoint) const
{
    const View view = shade.GetView();
    // From the innermost outwards until -1; one miss is enough.
    for (int i = shade.clip; i >= 0; i = clips[i].outer) {
        const std::optional<Vec2> local = view.Under(rootPoint, clips[i].node->ToRoot());
        if (!local || !clips[i].node->LocalRect().Contains(*local))
            return true;
    }
    return false;
}

}

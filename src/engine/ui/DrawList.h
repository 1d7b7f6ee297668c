#pragma once
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {

class AlphaGroup;

// What is visible, from back to front, with what its ancestors do to it.
class DrawList {
public:
    struct Shade {
        float alpha = 1;
        const AlphaGroup* fade = nullptr; // the innermost that is not at its full alpha
        int clip = -1; // the innermost
        bool catchesTaps = true;
        const Camera* camera = nullptr;

        View GetView() const;
    };
    struct Entry {
        Graphic* graphic;
        Shade shade;
    };
    struct Clip {
        const Node* node;
        int outer;
    };

    void Build(); // from the scene, as it is now

    // For the components of the node that is being visited.
    Shade& Current() { return shade; }
    void Add(Graphic& graphic) { groups[group].entries.push_back({ &graphic, {} }); }
    void ClipTo(const Node& node);
    void StartGroup(SortingLayer layer, int order);

    template<class F>
    void ForEach(F visit) const // the hindmost first
    {
        for (size_t index : sorted) {
            for (const Entry& entry : groups[index].entries)
                visit(entry);
        }
    }
    const std::vector<Clip>& Clips() const { return clips; }
    bool IsClipped(const Shade& shade, Vec2 rootPoint) const;

private:
    struct Group { // a canvas that overrides the sorting, or a root
        SortingLayer layer;
        int order;
        std::vector<Entry> entries;
    };
    void Visit(const Node& node);

    std::vector<Group> groups; // kept from frame to frame, so that a quiet one allocates nothing
    std::vector<size_t> sorted;
    std::vector<Clip> clips;
    size_t used = 0, group = 0;
    Shade shade;
};

}

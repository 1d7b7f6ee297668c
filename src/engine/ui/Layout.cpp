/*
 * Gathers marked nodes and, in the layout phase, rebuilds the outermost rectangle that each of
 * them affects. A rebuild sets a node's size, lets its group place the children and goes down into
 * those that are laid out themselves, first for widths, then for heights. Hooks and texts may mark
 * more nodes meanwhile, so the pass repeats until nothing is left or its rounds run out.
 */
#include "engine/ui/Layout.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/Text.h"

namespace engine::Layout {

static std::vector<Ptr<Node>> marked;
static size_t count;

void Mark(Node& node) { marked.push_back(&node); }
size_t Count() { return count; }

template<class T>
static bool Has(const Node& node)
{
    const Ptr<T> found = node.Get<T>();
    return found && found->IsOn();
}
static bool IsLaidOut(const Node& node) { return Has<SizeFitter>(node) || Has<LayoutGroup>(node); }

void SetSize(Node& node, Axis axis, float size)
{
    Vec2 wanted = node.Size();
    if (std::abs(wanted.*axis - size) < 0.001f) // rounding alone must not keep a layout going
        return;
    wanted.*axis = size;
    node.SetSize(wanted);
}

float WantedSize(const Node& node, Axis axis, bool preferred)
{
    const Ptr<SizeFitter> fitter = node.Get<SizeFitter>();
    // Stays below 0 when nobody is asked or nobody has a wish, and then the node keeps its size.
    // Otherwise the largest wish wins: 80 and 120 give 120, or 100 if the fitter's most is 100. A
    // most of 0 sets no limit.
    float size = -1;
    for (size_t i = 0; (preferred || (fitter && fitter->Fits(axis))) && i < node.Components().size(); ++i) {
        Component* component = node.Components()[i].Get();
        if (auto* content = dynamic_cast<KnowsItsSize*>(component); content && component->IsOn())
            size = std::max(size, axis == X ? content->PreferredWidth() : content->PreferredHeight());
    }
    if (size < 0)
        return node.Size().*axis;
    return fitter && fitter->most.*axis > 0 ? std::min(size, fitter->most.*axis) : size;
}

// From the outside in. Widths come first, since the height of a text follows from its width.
static void Arrange(Node& node, Axis axis)
{
    // Each rectangle is arranged once per axis, so only one of them counts.
    count += axis == X;
    SetSize(node, axis, WantedSize(node, axis));
    if (const Ptr<LayoutGroup> group = node.Get<LayoutGroup>(); group && group->IsOn())
        group->Place(axis);
    // A copy, since hooks may add or remove children during the loop; a pointer may also have
    // become null by its turn.
    const std::vector<Ptr<Node>> children(node.Children().begin(), node.Children().end());
    for (const Ptr<Node>& child : children) {
        if (child && child->IsShown() && IsLaidOut(*child))
            Arrange(*child, axis);
    }
}

void Rebuild(Node& node)
{
    Arrange(node, X);
    Arrange(node, Y);
}

template<class T>
static void RebuildAll(Node& root)
{
    for (const Ptr<T>& component : root.AllBelow<T>()) {
        if (component && component->IsOn())
            Rebuild(component->GetNode());
    }
}

void RebuildBelow(Node& root)
{
    RebuildAll<SizeFitter>(root);
    RebuildAll<LayoutGroup>(root);
}

// The outermost rectangle whose layout depends on this one's; null when there is none.
static Ptr<Node> RootOf(Node& node)
{
    Ptr<Node> root = IsLaidOut(node) ? &node : nullptr;
    // Climbs while the parent has a group switched on: for a text in a row in a column, the column
    // is the root. The first parent without one ends the climb, even if there are groups further
    // up.
    for (Ptr<Node> above = node.Parent(); above && Has<LayoutGroup>(*above); above = above->Parent())
        root = above;
    return root;
}

static void RebuildMarked()
{
    std::vector<Ptr<Node>> roots;
    // Emptying the list first leaves new marks from this rebuild for the next round. Nodes with
    // the same root rebuild it just once.
    for (const Ptr<Node>& node : std::exchange(marked, {})) {
        const Ptr<Node> root = node ? RootOf(*node) : nullptr;
        if (root && std::find(roots.begin(), roots.end(), root) == roots.end())
            roots.push_back(root);
    }
    for (const Ptr<Node>& root : roots) {
        if (!root)
            continue;
        // One failing layout must not keep the others from their turn.
        try {
            Rebuild(*root);
        } catch (...) {
            LogFailure("layout");
        }
    }
}

// Whoever hears of a new layout may change it again, but not for ever.
static void Run()
{
    for (int round = 0; round < 20; ++round) {
        RebuildMarked();
        // Texts are asked only when no marks are left; if they tell of changes, another round
        // follows.
        if (marked.empty() && !Text::TellChanges())
            return;
    }
    // After 20 rounds, one last rebuild takes in the remaining marks. What is still marked then is
    // dropped, so that it does not carry over into the next frame; the first of it is named in the
    // log.
    Text::ForgetChanges();
    RebuildMarked();
    const Ptr<Node> node = marked.empty() ? nullptr : marked.front();
    Log::Error(Format("a layout never settles{0}", node ? ": " + node->Path() : ""));
    marked.clear();
}
static const Loop::Join joined(Loop::Phase::Layout, &Run);

}

/*
 * Puts the scene tree through random changes made from inside the engine's own hooks. Copies of
 * one component sit on many nodes, and their hooks, pointer handlers, tasks and tween ends all
 * lead to Maybe, which picks two nodes and lets Act change them. Static counters shared by all
 * copies bound how deeply such changes nest and how many a frame may hold. Each seed plays fifty
 * frames with pointer input, clears the scenes and expects no such component to be left alive.
 */
#include "Harness.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/SizeFitter.h"

namespace engine {
namespace {

// Changes the tree at random, in the middle of whatever the engine is doing.
struct Imp : Component, TakesPresses, TakesClicks, TakesDrags, TakesHovering {
    HAS_FIELDS
    static inline int alive, depth, left;

    // Paired with the decrement in WhenDestroyed: the count gets back to zero only if every
    // creation meets its destruction.
    void WhenCreated() override { ++alive, Maybe(5); }
    void WhenEnabled() override { Maybe(5); }
    void WhenStarted() override { Maybe(5); }
    void EveryFrame() override { Maybe(30); }
    void AfterFrame() override { Maybe(30); }
    void WhenDisabled() override { Maybe(5); }
    void WhenDestroyed() override { --alive, Maybe(5); }
    void WhenChildrenChanged() override { Maybe(10); }
    void WhenResized() override { Maybe(10); }
    void OnPointerDown(const PointerEvent&) override { Maybe(2); }
    void OnPointerUp(const PointerEvent&) override { Maybe(2); }
    void OnPointerClick(const PointerEvent&) override { Maybe(2); }
    void OnDrag(const PointerEvent&) override { Maybe(2); }
    void OnPointerExit(const PointerEvent&) override { Maybe(2); }
    // Makes changes 30 ms apart, outside the hooks, so its component may well be gone before the
    // fifth.
    Task<> Work()
    {
        for (int i = 0; i < 5; ++i) {
            co_await Delay(30ms);
            Maybe(3);
        }
    }

    // A change can run hooks that come back here. At most four changes nest, and left, refilled to
    // 100 for each frame, ends longer chains.
    static void Maybe(int odds)
    {
        if (depth < 4 && left > 0 && !RandomNumber(0, odds)) {
            // Both counters move before the change, because the hooks that run inside it read
            // them.
            ++depth, --left;
            Act(*Any(), *Any());
            --depth;
        }
    }
    // Lists a node once per component it carries, so richer nodes are drawn more often. A tree
    // without components gets a new root.
    static Ptr<Node> Any()
    {
        List<Ptr<Node>> all;
        for (const Own<Node>& root : Scenes::Roots()) {
            for (const Ptr<Component>& component : root->AllBelow<Component>(true))
                all.push_back(&component->GetNode());
        }
        return all.empty() ? Scenes::Create("root") : AnyOf(all);
    }
    static void Act(Node& node, Node& other)
    {
        // Null on nodes without an Imp, such as a fresh root; cases 8 to 10 then do nothing.
        const Ptr<Imp> imp = node.Get<Imp>();
        switch (RandomNumber(0, 17)) {
        case 0:
            return node.Destroy();
        case 1:
            return node.DestroyChildren(1);
        case 2:
            return node.SetShown(false);
        case 3:
            return node.SetShown(true);
        case 4:
            return node.SetParent(&other);
        case 5:
            return node.SetParent(&other, Keep::OnScreen);
        case 6:
            return node.SetIndex(size_t(RandomNumber(0, 3)));
        case 7:
            // Clones can take whole subtrees with them, so the cap keeps the tree from growing
            // without end.
            return Object::Count() < 1000 ? void(node.Clone(&other)) : void();
        case 8:
            return imp ? imp->Destroy() : void();
        case 9:
            return imp ? imp->SetOn(!imp->IsOn()) : void();
        case 10:
            return imp ? void(imp->Work()) : void();
        case 11:
            return void(node.GetOrAdd<Row>());
        case 12:
            return void(node.GetOrAdd<SizeFitter>());
        case 13:
            return node.SetAnchors({ { 0, 0 }, { 1, 1 } });
        case 14:
            return void(MoveTo(&node, { 50, 0 }, 0.05s)->Repeat(2)->OnEnd(On(&node, [] { Maybe(0); })));
        default:
            const Ptr<Node> child = node.AddChild("child", { 100, 100 });
            // Tested before each use, as adding the image can run hooks that destroy the child
            // again.
            if (child)
                child->Add<Image>()->plain = true;
            if (child)
                child->Add<Imp>();
        }
    }
};
FIELDS(Imp, Component)

struct StormTest : PlayerTest { };

TEST_F(StormTest, WhateverHappensInWhicheverHookNothingDangles)
{
    for (uint64_t seed = 1; seed <= 150; ++seed) {
        SeedRandom(seed);
        const Ptr<Node> root = Scenes::Create("root", { 500, 500 });
        root->Add<Canvas>();
        for (int frame = 0; frame < 50; ++frame) {
            Imp::left = 100;
            // A fresh tree holds no Imp, so the first change has to come from outside.
            Imp::Maybe(0);
            // Five frames make one gesture: a press, three moves and a release.
            const Vec2 place { float(RandomNumber(700, 1200)), float(RandomNumber(300, 800)) };
            (frame % 5 == 0 ? Pointer::Press(place) : frame % 5 == 4 ? Pointer::Release(place) : Pointer::Move(place));
            Frames();
        }
        // With nothing left to spend, hooks that run during the clearing cannot build new nodes.
        Imp::left = 0;
        Scenes::Clear();
        EXPECT_EQ(Imp::alive, 0) << seed;
        Frames(2);
    }
    while (Logged("a layout never settles")) { } // with so many hands in it
}

}
}

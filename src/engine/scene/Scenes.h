#pragma once
#include "engine/scene/Node.h"

namespace engine {

// What plays now: its roots, and those that survive a change of scene.
class Scenes {
public:
    // The scenes of the program, as templates; a new one replaces the old one, but for the roots that survive.
    static void SetList(std::vector<std::string> templates) { list = std::move(templates); }
    static void Load(size_t index);
    static int Current() { return current; } // -1: none

    static const List<Own<Node>>& Roots() { return roots; }
    static Ptr<Node> Create(std::string name, Vec2 size = {}); // a root
    static void Survive(Node& node); // its root stays when the scene changes

    static Ptr<Node> Find(std::string_view name); // visible ones only
    template<class T>
    static Ptr<T> Find() // the first component of this kind, hidden ones too
    {
        for (const Own<Node>& root : roots) {
            if (Ptr<T> found = root->GetBelow<T>())
                return found;
        }
        return nullptr;
    }

    // The app went to the background or came back, or it ends: calls the hooks of all components.
    static void GoToBackground();
    static void ComeToForeground();
    static void Quit();

    static void Clear(); // the survivors too

private:
    friend class Node;
    static void Adopt(Own<Node> root);
    static void Tell(void (Component::*hook)());

    static std::vector<std::string> list;
    static List<Own<Node>> roots;
    static std::vector<Ptr<Node>> survivors;
    static int current;
};

}

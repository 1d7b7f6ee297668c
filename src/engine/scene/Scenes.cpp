#include "engine/scene/Scenes.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/scene/Templates.h"

namespace engine {

std::vector<std::string> Scenes::list;
List<Own<Node>> Scenes::roots;
std::vector<Ptr<Node>> Scenes::survivors;
int Scenes::current = -1;

void Scenes::Load(size_t index)
{
    const Ptr<Node> scene = index < list.size() ? Templates::Load(list[index]) : nullptr;
    if (!scene)
        return Log::Error(Format("scene {0} does not exist", index));
    static unsigned loads;
    const unsigned load = ++loads;
    const std::vector<Ptr<Node>> old(roots.begin(), roots.end());
    for (const Ptr<Node>& root : old) {
        if (root && std::find(survivors.begin(), survivors.end(), root) == survivors.end())
            root->Destroy();
    }
    if (load != loads) // a hook of the old scene has loaded another one
        return;
    std::erase_if(survivors, [](const Ptr<Node>& node) { return !node; });
    current = int(index);
    scene->Clone();
}

void Scenes::Adopt(Own<Node> node)
{
    node->root = true;
    roots.push_back(std::move(node));
}

Ptr<Node> Scenes::Create(std::string name, Vec2 size)
{
    Own<Node> node = Make<Node>(std::move(name), size);
    const Ptr<Node> result = node;
    Adopt(std::move(node));
    result->Refresh();
    return result;
}

void Scenes::Survive(Node& node)
{
    Node* root = &node;
    while (root->parent)
        root = root->parent;
    if (std::find(survivors.begin(), survivors.end(), Ptr<Node>(root)) == survivors.end())
        survivors.push_back(root);
}

static Ptr<Node> FindVisible(const Node& node, std::string_view name)
{
    if (!node.IsVisible())
        return nullptr;
    if (node.Name() == name)
        return const_cast<Node*>(&node);
    for (const Own<Node>& child : node.Children()) {
        if (Ptr<Node> found = FindVisible(*child, name))
            return found;
    }
    return nullptr;
}

Ptr<Node> Scenes::Find(std::string_view name)
{
    for (const Own<Node>& root : roots) {
        if (Ptr<Node> found = FindVisible(*root, name))
            return found;
    }
    return nullptr;
}

void Scenes::Tell(void (Component::*hook)())
{
    List<Ptr<Component>> components;
    for (const Own<Node>& root : roots)
        root->Collect(components, true);
    for (const Ptr<Component>& component : components) {
        if (component && component->created)
            component->Call(hook, "background, foreground or quit hook");
    }
}

void Scenes::GoToBackground()
{
    Loop::SetInBackground(true);
    Tell(&Component::WhenInBackground);
}

void Scenes::ComeToForeground()
{
    Loop::SetInBackground(false);
    Tell(&Component::WhenInForeground);
}

void Scenes::Quit()
{
    Loop::Quit();
    Tell(&Component::WhenQuitting);
}

void Scenes::Clear()
{
    // The hooks of what is destroyed may make new roots; what is on its way out already goes by itself.
    const auto stays = [](const Own<Node>& root) { return !Node::IsDying(*root); };
    for (auto last = std::find_if(roots.rbegin(), roots.rend(), stays); last != roots.rend();
        last = std::find_if(roots.rbegin(), roots.rend(), stays))
        (*last)->Destroy();
    survivors.clear();
    current = -1;
}

}

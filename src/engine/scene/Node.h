#pragma once
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {

// The corners of the parent to which a rectangle's corners are tied, from 0 to 1. In templates: "centre", "top left",
// "fill", "fill top" (a strip along it), or four numbers.
struct Anchors {
    Vec2 min { 0.5f, 0.5f }, max { 0.5f, 0.5f };
    bool operator==(const Anchors&) const = default;
};
bool ParseValue(std::string_view text, Anchors& value);
std::string PrintValue(const Anchors& value);
bool ReadValue(const Json& json, Anchors& value);
void WriteValue(const Anchors& value, Json& json);

enum class Keep { Local, OnScreen };

// A rectangle in the tree, with components. It owns its children and its components. Later children stand in front.
class Node final : public Object {
    HAS_FIELDS
public:
    explicit Node(std::string name = {}, Vec2 size = {});
    ~Node() override;

    const std::string& Name() const { return name; }
    void SetName(std::string name) { this->name = std::move(name); }
    std::string Path() const; // from its root, for log lines

    // ---- The tree

    Ptr<Node> Parent() const { return parent; }
    const List<Own<Node>>& Children() const { return children; }
    Ptr<Node> Child(size_t index) const { return children[index]; }
    Ptr<Node> AddChild(std::string name, Vec2 size = {});
    // No parent makes it a root of the scene. Its local values stay, or its place and size on screen.
    void SetParent(Node* parent, Keep keep = Keep::Local);
    size_t Index() const; // among its siblings
    void SetIndex(size_t index); // past the end is last
    void MoveToFront() { SetIndex(size_t(-1)); }
    void MoveToBack() { SetIndex(0); }
    void DestroyChildren(size_t butFirst = 0);

    Ptr<Node> Find(std::string_view path) const; // "a/b/c" through direct children; names may hold "/" themselves
    Ptr<Node> FindBelow(std::string_view name) const; // itself or anywhere below it
    bool IsBelow(const Node& other) const; // also true of the node itself

    // A copy with the current values, made of everything that the classes list as fields; references into the tree lead
    // into the copy. Dress sees it in its place, before any hook runs. No parent makes it a root of the scene.
    Ptr<Node> Clone(Node* parent = nullptr, const std::function<void(Node&)>& dress = {}) const;
    // A copy outside any scene, where no hook runs.
    Own<Node> Copy() const;

    // ---- Shown or hidden

    bool IsShown() const { return shown; } // its own flag
    void SetShown(bool shown);
    bool IsVisible() const { return active; } // in a scene, and all ancestors are shown, too

    // ---- Components

    template<class T>
    Ptr<T> Add() // null on a destroyed node
    {
        CheckClass<T>();
        if (IsDestroyed())
            return nullptr;
        T* component = new T;
        Attach(component);
        return component;
    }
    Ptr<Component> Add(const Class& kind);
    template<class T>
    Ptr<T> Get() const
    {
        for (const Own<Component>& component : components) {
            if (T* found = dynamic_cast<T*>(component.Get()))
                return found;
        }
        return nullptr;
    }
    template<class T>
    Ptr<T> GetOrAdd()
    {
        Ptr<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    template<class T>
    Ptr<T> GetAbove() const // the nearest, on itself or an ancestor
    {
        for (const Node* node = this; node; node = node->parent) {
            if (Ptr<T> found = node->Get<T>())
                return found;
        }
        return nullptr;
    }
    template<class T>
    Ptr<T> GetBelow() const // the first, on itself or below, depth first
    {
        if (Ptr<T> found = Get<T>())
            return found;
        for (const Own<Node>& child : children) {
            if (Ptr<T> found = child->GetBelow<T>())
                return found;
        }
        return nullptr;
    }
    template<class T>
    List<Ptr<T>> AllBelow(bool hiddenToo = false) const // on itself and below, in tree order
    {
        List<Ptr<T>> found;
        Collect(found, hiddenToo);
        return found;
    }
    const List<Own<Component>>& Components() const { return components; }

    // ---- Place and size, in canvas units

    Vec3 LocalPosition() const; // of its pivot, from the parent's pivot
    void SetLocalPosition(Vec3 position);
    Vec3 AnchoredPosition() const { return position; } // of its pivot, from its anchor; z is the local one
    void SetAnchoredPosition(Vec3 position);
    Vec3 Rotation() const { return rotation; } // in degrees
    void SetRotation(Vec3 rotation);
    Vec3 Scale() const { return scale; }
    void SetScale(Vec3 scale);
    void SetScale(float scale) { SetScale({ scale, scale, scale }); }
    void ResetPlace(); // local position 0, no rotation, scale 1

    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    Vec2 Size() const;
    void SetSize(Vec2 size); // the anchors stay
    void SetWidth(float width) { SetSize({ width, Height() }); }
    void SetHeight(float height) { SetSize({ Width(), height }); }
    void SetSizeDelta(Vec2 delta); // what it has beyond its anchors
    void SetSizeAsRoot(Vec2 size); // what it has instead while it has no parent: a canvas fills the screen
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 pivot); // the anchored position stays
    const Anchors& GetAnchors() const { return anchors; }
    void SetAnchors(const Anchors& anchors); // the anchored position and the size delta stay
    Rect LocalRect() const; // seen from its pivot

    // ---- From node to node, in canvas units of the root

    const Matrix& ToRoot() const;
    Vec3 RootPosition() const { return ToRoot().origin; }
    void SetRootPosition(Vec3 position);
    Vec3 RootScale() const { return ToRoot().Scale(); }
    Vec3 RootRotation() const { return ToRoot().Rotation(); }
    Vec3 FromLocal(Vec3 point) const { return ToRoot() * point; }
    Vec3 ToLocal(Vec3 rootPoint) const { return ToRoot().Inverse() * rootPoint; }

    // World units, of which one is a hundred canvas units.
    static constexpr float unitsInWorldUnit = 100;
    Vec3 WorldPosition() const { return RootPosition() / unitsInWorldUnit; }
    void SetWorldPosition(Vec3 position) { SetRootPosition(position * unitsInWorldUnit); }

    void Refresh(); // runs the hooks that its place in the tree asks for

protected:
    void BeforeDestroy() override;

private:
    friend class Component;
    friend class Scenes;
    friend class TemplateReader;

    template<class T>
    static void CheckClass()
    {
        static_assert(
            std::is_same_v<decltype(&T::DescribeTo), void (T::*)(FieldTable&) const>, "the class lacks HAS_FIELDS");
    }
    template<class T>
    void Collect(List<Ptr<T>>& found, bool hiddenToo) const
    {
        for (const Own<Component>& component : components) {
            if (T* fits = dynamic_cast<T*>(component.Get()))
                found.push_back(fits);
        }
        for (const Own<Node>& child : children) {
            if (hiddenToo || child->shown)
                child->Collect(found, hiddenToo);
        }
    }

    template<class T, class F>
    void Walk(const List<Own<T>>& list, F visit) const;
    void Attach(Component* component);
    Component* Specialise(Own<Component>& component, const Class& kind);
    void Adopt(Own<Node> child);
    void Take(Own<Node> child); // the same, and tells no hook
    Own<Node> LetGo(); // out of its parent's or the scene's list; tells no hook
    List<Own<Node>>& Siblings() const;
    Node* CopyTree() const;
    void Repoint(const Node& original);
    void ForgetTwins() const;
    void EndBelow();
    void BuryBelow();
    void PlaceChanged();
    void SizeChanged();
    void TellComponents(void (Component::*hook)());
    void ChildrenChanged() { TellComponents(&Component::WhenChildrenChanged); }
    void TellParent() const;
    Vec2 AnchorPoint() const;

    std::string name;
    Node* parent = nullptr;
    List<Own<Node>> children;
    uint32_t arrangement = 0; // other children, or in another order: another number
    List<Own<Component>> components;

    Vec3 position, rotation, scale { 1, 1, 1 };
    Vec2 size, sizeAsRoot, pivot { 0.5f, 0.5f };
    Anchors anchors;
    mutable Matrix toRoot;
    mutable bool placed = false; // toRoot is right
    bool shown = true, active = false, root = false; // root: of a scene
};

template<class T>
Ptr<T> Component::Get() const
{
    return node->Get<T>();
}

}

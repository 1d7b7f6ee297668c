#include "engine/scene/Node.h"

#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

namespace engine {

FIELDS(Node, Object, name, shown, position, rotation, scale, size, pivot, anchors)

Node::Node(std::string name, Vec2 size) : name(std::move(name)), size(size) { }
Node::~Node() = default;

std::string Node::Path() const { return parent ? parent->Path() + "/" + name : name; }

// ---- Anchors

bool ParseValue(std::string_view text, Anchors& value)
{
    Anchors parsed;
    if (text.find(',') != text.npos) {
        const std::vector<std::string> numbers = Split(text, ",");
        float* const places[] = { &parsed.min.x, &parsed.min.y, &parsed.max.x, &parsed.max.y };
        if (numbers.size() != 4)
            return false;
        for (size_t i = 0; i < 4; ++i) {
            if (!ParseValue(numbers[i], *places[i]))
                return false;
        }
        return value = parsed, true;
    }
    for (const std::string& word : SplitAtSpaces(text)) {
        if (word == "fill") {
            parsed = { { 0, 0 }, { 1, 1 } };
        } else if (word == "left" || word == "right") {
            parsed.min.x = parsed.max.x = word == "right";
        } else if (word == "bottom" || word == "top") {
            parsed.min.y = parsed.max.y = word == "top";
        } else if (word != "centre") {
            return false;
        }
    }
    return value = parsed, true;
}
std::string PrintValue(const Anchors& value)
{
    return Format("{0}, {1}, {2}, {3}", value.min.x, value.min.y, value.max.x, value.max.y);
}
bool ReadValue(const Json&, Anchors&) { return false; }
void WriteValue(const Anchors&, Json&) { }

// ---- The tree

List<Own<Node>>& Node::Siblings() const { return parent ? parent->children : Scenes::roots; }

size_t Node::Index() const
{
    const List<Own<Node>>& siblings = Siblings();
    for (size_t i = 0; i < siblings.size(); ++i) {
        if (siblings[i].Get() == this)
            return i;
    }
    return 0;
}

void Node::SetIndex(size_t index)
{
    List<Own<Node>>& siblings = Siblings();
    const size_t now = Index();
    if (now >= siblings.size() || siblings[now].Get() != this || now == std::min(index, siblings.size() - 1))
        return;
    Own<Node> self = std::move(siblings[now]);
    siblings.erase(siblings.begin() + now);
    siblings.insert(siblings.begin() + std::min(index, siblings.size()), std::move(self));
    if (parent)
        ++parent->arrangement;
    TellParent();
}

Own<Node> Node::LetGo()
{
    List<Own<Node>>& siblings = Siblings();
    for (auto own = siblings.begin(); own != siblings.end(); ++own) {
        if (own->Get() != this)
            continue;
        Own<Node> self = std::move(*own);
        siblings.erase(own);
        parent = nullptr;
        root = false;
        return self;
    }
    return Own<Node>(this); // nobody's yet, or a copy outside the scene
}

void Node::Take(Own<Node> child)
{
    child->parent = this;
    children.push_back(std::move(child));
    ++arrangement;
}

void Node::Adopt(Own<Node> child)
{
    if (IsDestroyed()) // it would never let go of it
        return;
    Take(std::move(child));
    ChildrenChanged();
}

Ptr<Node> Node::AddChild(std::string name, Vec2 size)
{
    Own<Node> child = Make<Node>(std::move(name), size);
    const Ptr<Node> result = child;
    Adopt(std::move(child));
    if (result) // a hook may have ended it
        result->Refresh();
    return result;
}

void Node::SetParent(Node* newParent, Keep keep)
{
    if (IsDying(*this))
        return;
    for (const Node* above = newParent; above; above = above->parent) {
        if (above == this || IsDying(*above))
            return;
    }
    if (newParent == parent && (parent || root))
        return MoveToFront();
    const Matrix place = ToRoot();
    const Vec2 extent = Size();
    Node* const oldParent = parent;
    Own<Node> self = LetGo();
    if (newParent)
        newParent->Take(std::move(self));
    else
        Scenes::Adopt(std::move(self));
    PlaceChanged();
    if (keep == Keep::OnScreen) {
        const Matrix local = newParent ? newParent->ToRoot().Inverse() * place : place;
        rotation = local.Rotation();
        scale = local.Scale();
        size += extent - Size();
        position = local.origin - AnchorPoint();
    }
    // Hooks hear of it when all is in its new place, since they may move it on.
    if (oldParent)
        oldParent->ChildrenChanged();
    if (newParent && parent == newParent)
        newParent->ChildrenChanged();
    if (Size() != extent)
        SizeChanged();
    Refresh();
}

void Node::DestroyChildren(size_t butFirst)
{
    const std::vector<Ptr<Node>> all(children.begin(), children.end()); // one may be on its way out already
    for (size_t i = all.size(); i > butFirst; --i) {
        if (all[i - 1])
            all[i - 1]->Destroy();
    }
}

bool Node::IsBelow(const Node& other) const
{
    const Node* node = this;
    while (node && node != &other)
        node = node->parent;
    return node;
}

Ptr<Node> Node::Find(std::string_view path) const
{
    if (path.empty())
        return nullptr;
    for (const Own<Node>& child : children) {
        if (child->name == path)
            return child;
    }
    for (const Own<Node>& child : children) {
        if (!path.starts_with(child->name) || path.substr(child->name.size(), 1) != "/")
            continue;
        if (Ptr<Node> found = child->Find(path.substr(child->name.size() + 1)))
            return found;
    }
    return nullptr;
}

Ptr<Node> Node::FindBelow(std::string_view wanted) const
{
    if (name == wanted)
        return const_cast<Node*>(this);
    for (const Own<Node>& child : children) {
        if (Ptr<Node> found = child->FindBelow(wanted))
            return found;
    }
    return nullptr;
}

// ---- Copies

Node* Node::CopyTree() const
{
    Node* copy = new Node(name, size);
    copy->shown = shown;
    copy->position = position;
    copy->rotation = rotation;
    copy->scale = scale;
    copy->pivot = pivot;
    copy->anchors = anchors;
    SetTwin(*this, copy);
    for (const Own<Component>& component : components) {
        Component* made = static_cast<Component*>(component->GetClass().create());
        SetTwin(*component, made);
        made->Join(*copy);
        copy->components.emplace_back(made);
        for (const Field& field : component->GetFields().All())
            field.type->Copy(field.In(*made), field.In(*component));
    }
    for (const Own<Node>& child : children) {
        Node* made = child->CopyTree();
        made->parent = copy;
        copy->children.emplace_back(made);
    }
    return copy;
}

void Node::Repoint(const Node& original)
{
    for (size_t i = 0; i < components.size(); ++i) {
        for (const Field& field : components[i]->GetFields().All())
            field.type->Repoint(field.In(*components[i]), &TwinOf);
    }
    for (size_t i = 0; i < children.size(); ++i)
        children[i]->Repoint(*original.children[i]);
}

void Node::ForgetTwins() const
{
    SetTwin(*this, nullptr);
    for (const Own<Component>& component : components)
        SetTwin(*component, nullptr);
    for (const Own<Node>& child : children)
        child->ForgetTwins();
}

Own<Node> Node::Copy() const
{
    Own<Node> copy(CopyTree());
    copy->Repoint(*this);
    ForgetTwins();
    return copy;
}

Ptr<Node> Node::Clone(Node* newParent, const std::function<void(Node&)>& dress) const
{
    Own<Node> copy = Copy();
    const Ptr<Node> result = copy;
    if (newParent)
        newParent->Adopt(std::move(copy));
    else
        Scenes::Adopt(std::move(copy));
    if (dress && result)
        dress(*result);
    if (result)
        result->Refresh();
    return result;
}

// ---- Shown or hidden

// Visits all while the visit changes the list as it likes; one that was visited before may come again, and must not
// mind.
template<class T, class F>
void Node::Walk(const List<Own<T>>& list, F visit) const
{
    for (size_t i = 0; i < list.size();) {
        const Ptr<T> one = list[i];
        const uint32_t before = arrangement;
        if (one && !visit(*one)) // null: its tree has ended meanwhile
            return;
        i = before == arrangement && i < list.size() && one == Ptr<T>(list[i]) ? i + 1 : 0;
    }
}

void Node::SetShown(bool value)
{
    if (shown == value)
        return;
    shown = value;
    TellParent();
    Refresh();
}

void Node::Refresh()
{
    const bool now = shown && !IsDying(*this) && (parent ? parent->active : root);
    if (now == active)
        return;
    active = now;
    // A hook may change everything, even hide this node again: then the inner call has done the rest.
    const auto refresh = [&](auto& part) {
        part.Refresh();
        return active == now;
    };
    Walk(components, refresh);
    if (active == now)
        Walk(children, refresh);
}

// ---- Components

void Node::Attach(Component* component)
{
    component->Join(*this);
    components.emplace_back(component);
    component->Refresh();
}

Ptr<Component> Node::Add(const Class& kind)
{
    if (!kind.create || !kind.IsA(Component::ThisClass()))
        throw std::invalid_argument(kind.fullName + " is no component");
    if (IsDestroyed())
        return nullptr;
    auto* component = static_cast<Component*>(kind.create());
    Attach(component);
    return component;
}

// One of a more special kind takes the place of a component, with the values that this was given, and whatever refers
// to it. Where the plain kind's own defaults still stand, the special kind's hold.
Component* Node::Specialise(Own<Component>& component, const Class& kind)
{
    auto* made = static_cast<Component*>(kind.create());
    made->Join(*this);
    const Own<Component> plain(static_cast<Component*>(component->GetClass().create()));
    for (const Field& field : component->GetFields().All()) {
        const std::string value = ToJson(*field.type, field.In(*component));
        if (value == "null" || value != ToJson(*field.type, field.In(*plain))) // references have no text
            field.type->Copy(field.In(*made), field.In(*component));
    }
    const Own<Component> old = std::exchange(component, Own<Component>(made));
    SetTwin(*old, made);
    Node* top = this;
    while (top->parent)
        top = top->parent;
    top->Repoint(*top);
    SetTwin(*old, nullptr);
    return made;
}

void Node::TellComponents(void (Component::*hook)())
{
    for (size_t i = 0; i < components.size(); ++i) {
        Component* component = components[i].Get(); // null when a hook has just destroyed this node
        if (component && component->created)
            component->Call(hook, "layout hook");
    }
}

void Node::TellParent() const
{
    if (parent)
        parent->ChildrenChanged();
}

// ---- The end

void Node::BeforeDestroy()
{
    Refresh(); // a dying node is not active
    EndBelow();
    if (IsDestroyed()) // with an ancestor, by a hook
        return;
    Node* const above = parent;
    LetGo().LetGo();
    if (above)
        above->ChildrenChanged();
    BuryBelow();
}

void Node::EndBelow()
{
    active = false; // whatever comes to it now is never created
    Walk(components, [](Component& component) {
        StartDying(component);
        component.End();
        return true;
    });
    Walk(children, [](Node& child) {
        StartDying(child);
        child.EndBelow();
        return true;
    });
}

void Node::BuryBelow()
{
    for (const Own<Component>& component : components) {
        if (component)
            Bury(*component);
    }
    for (const Own<Node>& child : children) {
        if (!child)
            continue;
        child->BuryBelow();
        child->parent = nullptr; // a task may keep its memory longer than ours
        Bury(*child);
    }
}

// ---- Place and size

Vec2 Node::AnchorPoint() const
{
    if (!parent)
        return {};
    const Vec2 tied = anchors.min + (anchors.max - anchors.min) * pivot;
    if (tied == parent->pivot)
        return {};
    return (tied - parent->pivot) * parent->Size();
}

Vec3 Node::LocalPosition() const { return position + AnchorPoint(); }
void Node::SetLocalPosition(Vec3 value) { SetAnchoredPosition(value - AnchorPoint()); }

void Node::SetAnchoredPosition(Vec3 value)
{
    if (position == value)
        return;
    position = value;
    PlaceChanged();
}

void Node::SetRotation(Vec3 value)
{
    if (rotation == value)
        return;
    rotation = value;
    PlaceChanged();
}

void Node::SetScale(Vec3 value)
{
    if (scale == value)
        return;
    scale = value;
    PlaceChanged();
}

void Node::ResetPlace()
{
    SetLocalPosition({});
    SetRotation({});
    SetScale(1);
}

Vec2 Node::Size() const
{
    if (!parent && sizeAsRoot.x)
        return sizeAsRoot;
    if (!parent || anchors.min == anchors.max)
        return size;
    return size + (anchors.max - anchors.min) * parent->Size();
}

void Node::SetSize(Vec2 value) { SetSizeDelta(value - (Size() - size)); }

void Node::SetSizeDelta(Vec2 delta)
{
    if (size == delta)
        return;
    size = delta;
    SizeChanged();
    TellParent();
}

void Node::SetSizeAsRoot(Vec2 value)
{
    const Vec2 before = Size();
    sizeAsRoot = value;
    if (Size() != before)
        SizeChanged();
}

void Node::SetPivot(Vec2 value)
{
    if (pivot == value)
        return;
    pivot = value;
    SizeChanged(); // the rectangle lies elsewhere, and so do the children
}

void Node::SetAnchors(const Anchors& value)
{
    if (anchors == value)
        return;
    const Vec2 before = Size();
    anchors = value;
    PlaceChanged();
    if (Size() != before)
        SizeChanged();
}

Rect Node::LocalRect() const
{
    const Vec2 extent = Size();
    return { -pivot.x * extent.x, -pivot.y * extent.y, extent.x, extent.y };
}

void Node::PlaceChanged()
{
    if (!placed) // then nothing below is placed either
        return;
    placed = false;
    for (const Own<Node>& own : children) {
        if (Node* child = own.Get())
            child->PlaceChanged();
    }
}

void Node::SizeChanged()
{
    PlaceChanged();
    TellComponents(&Component::WhenResized);
    for (size_t i = 0; i < children.size(); ++i) {
        Node* child = children[i].Get();
        if (child && child->anchors.min != child->anchors.max)
            child->SizeChanged();
    }
}

const Matrix& Node::ToRoot() const
{
    if (!placed) {
        const Matrix local = Matrix::Of(LocalPosition(), rotation, scale);
        toRoot = parent ? parent->ToRoot() * local : local;
        placed = true;
    }
    return toRoot;
}

void Node::SetRootPosition(Vec3 value) { SetLocalPosition(parent ? parent->ToLocal(value) : value); }

}

#include "foundation/gearlib/UIObject.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"

namespace GearLib {

using namespace engine;

FIELDS(Connection, Record, variableName, uObjs, value)
FIELDS(UIObject, Component, targetName, childConns)

namespace {

std::string PathFrom(const Node& root, const Object* object)
{
    const auto* component = dynamic_cast<const Component*>(object);
    const Node* node = component ? &component->GetNode() : dynamic_cast<const Node*>(object);
    std::string path;
    for (; node && node != &root; node = node->Parent().Get())
        path = path.empty() ? node->Name() : node->Name() + "/" + path;
    return !node ? "" : path.empty() ? "." : path;
}

struct Below final : Resolver {
    const Node& root;
    explicit Below(const Node& root) : root(root) { }

    Object* FindInside(std::string_view path, Accept accept) const override
    {
        const Ptr<Node> node = path == "." ? Ptr<Node>(const_cast<Node*>(&root)) : root.Find(path);
        Object* found = node ? accept(node.Get()) : nullptr;
        for (size_t i = 0; node && !found && i < node->Components().size(); ++i)
            found = accept(node->Components()[i].Get());
        return found;
    }
    Object* FindAsset(std::string_view, const std::type_info&) const override { return nullptr; }
    bool FindOperation(std::string_view, const std::type_info&, void*) const override { return false; }
};

}

// A number that is none becomes -1, or 0 where there are no negative ones.
static void Restore(const Field& field, Component& component, const Json& json)
{
    const Place place { nullptr, field.name };
    field.type->Read(field.In(component), json, place);
    const auto becomes = [&](const char* number) { return field.type->Parse(field.In(component), number, nullptr); };
    if (place.problems && !becomes("-1") && !becomes("0"))
        throw std::invalid_argument(Format("{0} cannot be {1}", field.name, json.dump()));
}

void UIObject::ParseConection(Ptr<Component> com)
{
    if (!com)
        return Log::Error("UIObject ParseConection error, Component is null!");
    targetName = com->GetClass().fullName;
    childConns.clear();
    for (const Field& field : com->GetFields().All()) {
        static List<const Object*> references;
        references.clear();
        field.type->Repoint(field.In(*com), [](const Object* object) -> Object* {
            references.push_back(object);
            return nullptr; // it stays as it is
        });
        Connection connection;
        connection.variableName = field.name;
        for (const Object* object : references)
            connection.uObjs.push_back(PathFrom(GetNode(), object));
        Json json;
        field.type->Write(field.In(*com), json);
        connection.value.text = json.dump();
        childConns.push_back(std::move(connection));
    }
}

void UIObject::CreateConnection(Ptr<Component> com)
{
    if (!com)
        return Log::Error("UIObject CreateConnection target component is null!");
    const Below resolver(GetNode());
    for (const Connection& connection : childConns) {
        const Field* field = com->GetFields().Find(connection.variableName);
        if (!field)
            continue;
        if (!connection.uObjs.empty())
            field->type->Parse(field->In(*com), engine::Join(connection.uObjs, ", "), &resolver);
        else if (const std::optional<Json> json = ParseJson(connection.value.text))
            Restore(*field, *com, *json);
    }
}

Ptr<Component> UIObject::Add(Ptr<Node> tra, const Class& kind, Ptr<UIObject> uio)
{
    if (!tra) {
        Log::Error("UIObject AddAndCreateConnection: there is no node");
        return nullptr;
    }
    for (const Own<Component>& component : tra->Components()) {
        if (component->GetClass().IsA(kind))
            return component;
    }
    const Ptr<Component> added = tra->Add(kind);
    if (!uio)
        uio = tra->Get<UIObject>();
    if (uio)
        uio->CreateConnection(added);
    return added;
}

}

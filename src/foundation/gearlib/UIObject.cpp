/*
 * Saves the fields of a component as Connection entries and writes them into another component
 * later. ParseConection fills targetName and childConns through Capture; CreateConnection hands
 * childConns to Restore, which finds the objects again through Below. References are stored as
 * node paths, and both directions measure them from the node of this UIObject, so the nodes below
 * it have to keep their names and places in between. Add creates the component first and restores
 * it afterwards.
 */
#include "foundation/gearlib/UIObject.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"

namespace GearLib {

using namespace engine;

FIELDS(Connection, Record, variableName, uObjs, value, nests)
FIELDS(UIObject, Component, targetName, childConns)

namespace {

// Climbs from the object's node to root and puts each name in front, so a component on Row under
// List gives "List/Row". Root itself gives ".", while null, an object that is neither node nor
// component, and a node outside root give an empty text.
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
        // The node itself is offered before its components, and these in their order, so the first
        // one that accept takes wins. A path names a node only; the type wanted by the field picks
        // the object on it.
        Object* found = node ? accept(node.Get()) : nullptr;
        for (size_t i = 0; node && !found && i < node->Components().size(); ++i)
            found = accept(node->Components()[i].Get());
        return found;
    }
    Object* FindAsset(std::string_view, const std::type_info&) const override { return nullptr; }
    bool FindOperation(std::string_view, const std::type_info&, void*) const override { return false; }
};

std::vector<Described*> RecordsIn(const Field& field, Described& owner)
{
    std::vector<Described*> records;
    field.type->FindRecords(field.In(owner), records);
    return records;
}

List<std::string> References(const Node& root, const Field& field, Described& owner)
{
    // Static because the lambda below captures nothing, so it has to be emptied before each use.
    static List<const Object*> found;
    found.clear();
    field.type->Repoint(field.In(owner), [](const Object* object) -> Object* {
        found.push_back(object);
        return nullptr; // it stays as it is
    });
    List<std::string> paths;
    for (const Object* object : found)
        paths.push_back(PathFrom(root, object));
    return paths;
}

List<Connection> Capture(const Node& root, Described& owner, bool isRecord = false)
{
    List<Connection> connections;
    for (const Field& field : owner.GetFields().All()) {
        Connection connection;
        connection.variableName = field.name;
        connection.uObjs = References(root, field, owner);
        // Each record gets a list of its own, at the same position as the record, which is how
        // Restore pairs them again.
        for (Described* record : RecordsIn(field, owner))
            connection.nests.push_back(Capture(root, *record, true));
        if (!isRecord) // else its owner has all values
            connection.value.text = ToJson(*field.type, field.In(owner));
        connections.push_back(std::move(connection));
    }
    return connections;
}

// A number that is none becomes -1, or 0 where there are no negative ones.
void SetValue(const Field& field, Described& owner, const Json& json)
{
    const Place place { nullptr, field.name };
    field.type->Read(field.In(owner), json, place);
    const auto becomes = [&](const char* number) { return field.type->Parse(field.In(owner), number, nullptr); };
    // The order of the conditions does the work: only after a problem, and only without records in
    // the field, is -1 tried, then 0 if -1 does not parse. The exception comes when both are
    // refused.
    if (place.problems && RecordsIn(field, owner).empty() && !becomes("-1") && !becomes("0"))
        throw std::invalid_argument(Format("{0} cannot be {1}", field.name, json.dump()));
}

// Fields are matched by name, and names that the component does not have are skipped. An exception
// from SetValue leaves the fields before it already changed.
void Restore(Described& owner, const List<Connection>& connections, const Below& resolver)
{
    for (const Connection& connection : connections) {
        const Field* field = owner.GetFields().Find(connection.variableName);
        if (!field)
            continue;
        // Stored paths win over the stored value. A value that does not parse, or is null, leaves
        // the field as it was.
        if (!connection.uObjs.empty())
            field->type->Parse(field->In(owner), engine::Join(connection.uObjs, ", "), &resolver);
        else if (const std::optional<Json> json = ParseJson(connection.value.text); json && !json->is_null())
            SetValue(*field, owner, *json);
        // Fetched after the value is set, since that can change the records. The smaller count
        // limits the loop: three records and two nests restore two.
        const std::vector<Described*> records = RecordsIn(*field, owner);
        for (size_t i = 0; i < std::min(records.size(), connection.nests.size()); ++i)
            Restore(*records[i], connection.nests[i], resolver);
    }
}

}

void UIObject::ParseConection(Ptr<Component> com)
{
    if (!com)
        return Log::Error("UIObject ParseConection error, Component is null!");
    targetName = com->GetClass().fullName;
    childConns = Capture(GetNode(), *com);
}

// The class is not compared with targetName, so a component of another class takes just the fields
// whose names it shares.
void UIObject::CreateConnection(Ptr<Component> com)
{
    if (!com)
        return Log::Error("UIObject CreateConnection target component is null!");
    Restore(*com, childConns, Below(GetNode()));
}

Ptr<Component> UIObject::Add(Ptr<Node> tra, const Class& kind, Ptr<UIObject> uio)
{
    if (!tra) {
        Log::Error("UIObject AddAndCreateConnection: there is no node");
        return nullptr;
    }
    for (const Own<Component>& component : tra->Components()) {
        // A component of a derived class counts as present too, and comes back without being
        // restored.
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

#pragma once
#include "engine/scene/Node.h"

namespace GearLib {

// A field of a component that may not be there yet.
struct Connection : engine::Record {
    HAS_FIELDS
    std::string variableName;
    engine::List<std::string> uObjs; // what it refers to: paths below the UIObject's node, "." for that node itself
    engine::JsonText value; // anything else
    engine::List<engine::List<Connection>> nests; // what the records in it refer to, for each of them
};

// Keeps the values of a component, and gives them to a new one of its class later on.
class UIObject : public engine::Component {
    HAS_FIELDS
public:
    std::string targetName; // the full name of the class
    engine::List<Connection> childConns;

    void ParseConection(engine::Ptr<engine::Component> com);
    void CreateConnection(engine::Ptr<engine::Component> com);

    // The one that is there already keeps its values. The UIObject: the one beside it, unless another is given.
    template<class T>
    static engine::Ptr<T> AddAndCreateConnection(engine::Ptr<engine::Node> tra, engine::Ptr<UIObject> uio = nullptr)
    {
        return Add(tra, T::ThisClass(), uio).template As<T>();
    }

private:
    static engine::Ptr<engine::Component> Add(
        engine::Ptr<engine::Node> tra, const engine::Class& kind, engine::Ptr<UIObject> uio);
};

}

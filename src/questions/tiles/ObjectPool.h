#pragma once
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

using namespace engine;

// Keeps nodes that are not needed now, by their names, for the next who asks.
class ObjectPool final : public Component {
    HAS_FIELDS
public:
    static inline Ptr<ObjectPool> instance; // the last one that was made
    Ptr<Node> ItemObj; // the original, when there is none of a name

    void WhenCreated() override { instance = this; }
    void SetPoolObject(Ptr<Node> object);
    Ptr<Node> GetPoolObject(const std::string& objName, Ptr<Node> parent); // it grows there

private:
    Map<std::string, List<Ptr<Node>>> pool;
};

}

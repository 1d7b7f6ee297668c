/*
 * Reparents nodes and looks them up by name.
 */
#include "foundation/gearlib/EngineExpand.h"

namespace GearLib {

using namespace engine;

void EngineExpand::SetParentEx(Ptr<Node> ts, Ptr<Node> parent)
{
    // Read before the change of parent, since values relative to the root depend on the parents
    // above the node.
    const Vec3 position = ts->RootPosition(), rotation = ts->RootRotation(), scale = ts->RootScale();
    ts->SetParent(parent.Get());
    ts->SetScale(scale);
    ts->SetLocalPosition(position);
    ts->SetRotation(rotation);
}

Ptr<Node> EngineExpand::GetChildByName(Ptr<Node> ts, const std::string& name, bool seachChildren)
{
    if (seachChildren)
        return ts->FindBelow(name);
    return ts->Name() == name ? ts : ts->Find(name);
}

}

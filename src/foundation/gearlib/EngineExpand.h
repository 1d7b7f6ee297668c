#pragma once
#include "engine/scene/Node.h"

namespace GearLib::EngineExpand {

// The node's place, turn and size on screen become its local ones below the new parent.
void SetParentEx(engine::Ptr<engine::Node> ts, engine::Ptr<engine::Node> parent);

// The node itself, or the first one below it; without searching, one of its children. Null when there is none.
engine::Ptr<engine::Node> GetChildByName(
    engine::Ptr<engine::Node> ts, const std::string& name, bool seachChildren = true);

}

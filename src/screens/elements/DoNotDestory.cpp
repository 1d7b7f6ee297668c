#include "screens/elements/DoNotDestory.h"

#include "engine/scene/Scenes.h"

namespace QuillbayTemplate {

FIELDS(DoNotDestory, engine::Component)

void DoNotDestory::WhenCreated() { engine::Scenes::Survive(GetNode()); }

}

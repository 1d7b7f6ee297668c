/*
 * Hands its node to the draw list as a clip.
 */
#include "engine/ui/ClipRect.h"

#include "engine/ui/DrawList.h"

namespace engine {

FIELDS(ClipRect, Component)

void ClipRect::ShowIn(DrawList& list) { list.ClipTo(GetNode()); }

}

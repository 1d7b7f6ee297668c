#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

using namespace engine;

// Each of them grows for a moment, one after the other, so that a pupil who hesitates sees what there is to choose
// from. Any of them may be the first.
Task<> GrowInTurn(List<Ptr<Node>> nodes, float scale, CancelToken ct);

}

#include "questions/games/InTurn.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"

namespace QuillbayTemplate {

Task<> GrowInTurn(List<Ptr<Node>> nodes, float scale, CancelToken ct)
{
    if (nodes.empty())
        co_return;
    const auto first = nodes.begin() + RandomNumber(0, int(nodes.size()) - 1);
    std::rotate(nodes.begin(), first, first + 1);
    for (const Ptr<Node>& node : nodes) {
        co_await ScaleTo(node, scale, 1s)->End(ct);
        ScaleTo(node, 1, 1s);
    }
    co_await Delay(1s, ct);
}

}

#pragma once
#include "data/DataSimple.h"
#include "launch/QuillDebug.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

// Options on two sides. Each has its partner on the other one.
struct Sides {
    List<Shared<OptionData>> first, second;

    // Should everything face its partner after that, the second side is turned round, if it may.
    template<class F>
    void Shuffle(int seed, bool mayTurn, F belongTogether)
    {
        Random random(seed);
        first = random.Shuffle(first);
        second = random.Shuffle(second);
        if (mayTurn && std::equal(first.begin(), first.end(), second.begin(), second.end(), belongTogether)) {
            QuillDebug::Log("倒叙");
            std::reverse(second.begin(), second.end());
        }
    }
};

}

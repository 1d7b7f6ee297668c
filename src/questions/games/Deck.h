#pragma once
#include "screens/Random.h"

namespace QuillbayTemplate {

// Draws at random. Nothing comes again before all were there.
template<class T>
class Deck {
public:
    Deck() = default;
    explicit Deck(List<T> cards) : all(std::move(cards)) { }

    bool IsEmpty() const { return all.empty(); }
    bool IsUsedUp() const { return left.empty(); } // they come again
    bool Has(const T& card) const { return all.Contains(card); }
    T Draw() { return RandomHelper::Draw(left, all); }

private:
    List<T> all, left;
};

}

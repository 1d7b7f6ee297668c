#pragma once
#include "questions/matching/DragItem.h"
#include "questions/matching/PairLogic.h"

// Cards with the same face are twins: nobody can tell them apart. Each has a place or a partner of its own, but whoever
// takes one of them may mean any that is still free. So they change their parts, and what is told of them stays true.
namespace QuillbayTemplate {

// Where one of them is dropped on another one's place.
inline void ChangeParts(const List<Ptr<DragItem>>& cards, const Ptr<DragItem>& dropped, const Ptr<Node>& place)
{
    for (const Ptr<DragItem>& card : cards) {
        if (card->goal != place || card->isPlaced || card->Face() != dropped->Face())
            continue;
        std::swap(card->goal, dropped->goal);
        std::swap(card->OptionData, dropped->OptionData);
        return;
    }
}

// Where two of them are joined.
template<class Card>
void ChangeParts(const PairLogic& logic, const Ptr<Card>& first, const Ptr<Card>& second)
{
    const auto FreeTwins = [](const Ptr<Card>& card) {
        List<Ptr<Card>> twins = card->GetNode().Parent()->template AllBelow<Card>();
        std::erase_if(twins, [&card](const Ptr<Card>& one) { return one->ConnectItem || one->Face() != card->Face(); });
        return twins;
    };
    for (const Ptr<Card>& one : FreeTwins(first)) {
        for (const Ptr<Card>& other : FreeTwins(second)) {
            if (!logic.BelongTogether(one->OptionData, other->OptionData))
                continue;
            std::swap(one->OptionData, first->OptionData);
            std::swap(other->OptionData, second->OptionData);
            return;
        }
    }
}

}

#pragma once
#include "data/DataSimple.h"

namespace QuillbayTemplate {

// Cards with the same face are twins: nobody can tell them apart. Where one is to be chosen, those of the right one are
// as right, and stand for the same option.
template<class Card>
void ShareAnswer(const List<Ptr<Card>>& cards)
{
    for (const Ptr<Card>& right : cards) {
        for (const Ptr<Card>& card : cards) {
            if (right->OptionData->IsAnswer && !card->OptionData->IsAnswer && card->Face() == right->Face())
                card->OptionData = right->OptionData;
        }
    }
}

}

#pragma once
#include "data/GameData.h"

namespace QuillbayTemplate {

// A game that is being played, and how far.
struct GameDataContainer : DataBase {
    HAS_FIELDS
    Shared<DataGameBase> GameData;
    int NowIndex = -1; // of its current question; below 0: none yet

    Shared<DataSimple> GetSimpleData(int index) override
    {
        return GameData ? GameData->GetSimpleData(index < 0 ? NowIndex : index) : nullptr;
    }
    bool IsGame() const override { return true; }
};

}

/*
 * Wraps a game's record as a series of questions, handing it out through Entry and answering
 * IsGame with true.
 */
#pragma once
#include "data/GameData.h"
#include "data/QuestionSeries.h"

namespace QuillbayTemplate {

// A game that is being played.
struct GameDataContainer : QuestionSeries {
    HAS_FIELDS
    Shared<DataGameBase> GameData;

    Shared<DataBase> Entry() const override { return GameData; }
    bool IsGame() const override { return true; }
};

}

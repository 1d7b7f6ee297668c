#pragma once
#include "lesson/SimpleBaseLogic.h"
#include "questions/games/PlacedInGame.h"

namespace QuillbayTemplate {

// The base of the logics that a GameContainerLogic starts with a whole game: opens its screen, which tells it what
// happens, and has that reported.
class GamePlayLogic : public PlacedInGame<SimpleBaseLogic> {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override;
    void Begin(Shared<DataSimple> question); // is played, perhaps again: time and counts start anew
};

}

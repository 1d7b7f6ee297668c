#pragma once
#include "questions/games/GameLogicBase.h"

namespace QuillbayTemplate {

// The base of the logics that leave a game to one of its own. That is started with the whole game, and opens its
// screen, as a CountingLogic does by itself; the current question is its question, until the screen changes it.
class GameContainerLogic : public GameLogicBase {
    HAS_FIELDS
public:
    void StartNextQuestion() override;
    void RestartGame() { StartNextQuestion(); } // counts go on

protected:
    virtual const char* PlayedBy() const = 0; // as lessons name it
};

}

#pragma once
#include "lesson/SimpleBaseLogic.h"

namespace QuillbayTemplate {

// The base of the logics that a GameContainerLogic starts with a whole game: opens its screen, which tells it what
// happens, and has that reported.
class GamePlayLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override;
    void Begin(Shared<DataSimple> question); // is played, perhaps again: time and counts start anew

    int GetSubQIndex() override { return NowAnswerIndex; }
    bool GetSubQFinish() override { return QGroupIsFinish; }

    int NowAnswerIndex = 0; // among the rounds of the game
    bool QGroupIsFinish = true; // it is the last one
};

}

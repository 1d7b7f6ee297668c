#pragma once
#include "lesson/SeriesLogic.h"

namespace QuillbayTemplate {

struct DataGameBase;

// The base of the games' logics: goes through the questions of a game, and keeps count.
class GameLogicBase : public SeriesLogic {
    HAS_FIELDS
public:
    Shared<DataGameBase> CurrentData; // the game
    int Score = 0, RightNum = 0, ErrorNum = 0;

    // For games that ask the next question on the same screen.
    void QuestionOverOne(bool isRight);
    void AddScore(int score); // a lesson may name any, however large

    void ResetGame(); // from its first question

protected:
    Shared<QuestionSeries> Begin(Shared<DataBase> entry) override;
};

// Opens the game's screen, for each of its questions anew.
class GameModeLogic : public GameLogicBase {
    HAS_FIELDS
public:
    void StartNextQuestion() override;
};

}

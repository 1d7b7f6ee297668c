#pragma once
#include "lesson/SeriesLogic.h"

namespace QuillbayTemplate {

struct DataGameBase;
struct DataGameQuestion;
struct GameDataContainer;
struct GameEventData;

// The base of the games' logics: goes through the questions of a game, and keeps count.
class GameLogicBase : public SeriesLogic {
    HAS_FIELDS
public:
    Shared<DataGameBase> CurrentData; // the game
    Shared<QuillbayTemplate::GameDataContainer> GameDataContainer; // a new one each time it starts
    int Score = 0, RightNum = 0, ErrorNum = 0;

    // For games that ask the next question on the same screen.
    void QuestionOverOne(bool isRight);
    void AddScore(int score); // a lesson may name any, however large

    virtual int GetScoreNum() { return 0; } // what a game may count beside its score

    void ResetGame(); // from its first question

    // For games that ask all questions on one screen: the current one, else the next that has a right answer.
    Shared<DataGameQuestion> FindQuestion();

    // The game's settings as the record has them, or as the class that they name.
    Shared<GameEventData> GetNewGameData() const;
    Shared<Record> GetGameData() const;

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

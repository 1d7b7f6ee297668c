#pragma once
#include "data/GameData.h"
#include "data/RemoteQuestion.h"

namespace QuillbayTemplate {

// A game from the content server: all rows become questions of one entry.
struct GameRemoteData : HomeWorkQuestionData {
    HAS_FIELDS
    WorkEntries GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index) override;

protected:
    // The settings that the game looks for in the files of its scene.
    virtual const char* EventClass() const { return ""; }

    void AddQuestions(DataGameBase& game, const TypeRow& type, const char* screen, const QuestionRows& rows, int index);
};

#define GAME_QUESTION(Name, Event)                                                                                     \
    struct Name : GameRemoteData {                                                                                     \
        HAS_FIELDS                                                                                                     \
        const char* EventClass() const override { return Event; }                                                      \
    };
GAME_QUESTION(GameBareelRemoteData, "BareelData")
GAME_QUESTION(GameRunRemoteData, "RunData")
GAME_QUESTION(GameRacCarRemoteData, "RacingCarData")
GAME_QUESTION(GameBulletRemoteData, "BulletData")
GAME_QUESTION(GameSearchRemoteData, "SearchData")

// The second game with the cards, by itself.
struct FlashCardAddRemoteData : GameRemoteData {
    HAS_FIELDS
    WorkEntries GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index) override;

protected:
    Shared<QuillAIBase> MakeStrengthen(const TypeRow& type, const QuestionRows& rows, int index);
};

// The cards are shown, and the second game follows if the data asks for it.
struct FlashCardRemoteData : FlashCardAddRemoteData {
    HAS_FIELDS
    WorkEntries GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index) override;
};

}

#pragma once
#include "data/DataSimple.h"

namespace QuillbayTemplate {

// What all questions of a game share. Each game derives its own, with its settings.
struct GameEventData : Record {
    HAS_FIELDS
    int GameModeID = 0;
    std::string DataClassName;
    std::string JsonData; // the settings of some games, as text
    std::string BgName;
    std::string GameOverUIName;

    // The scene's music goes wherever the game plays it from.
    virtual void SetBackgroundMusic(const std::string&) { }
};

SIMPLE_QUESTION(DataGameQuestion, DataSimple)

// A game: its questions one after the other, and the settings. Each game derives its own record.
struct DataGameBase : DataBase {
    HAS_FIELDS
    std::string GameEventClassName;
    Shared<QuillbayTemplate::GameEventData> GameEventData = std::make_shared<QuillbayTemplate::GameEventData>();
    List<Shared<DataGameQuestion>> QuestionList;

    // Below 0 it is the first one; most games say GetQuestion instead.
    Shared<DataSimple> GetSimpleData(int index) override { return GetQuestion(std::max(index, 0)); }
    Shared<DataGameQuestion> GetQuestion(int index) const; // null outside the list
    List<Shared<DataSimple>> GetQuestionList() override;
    std::string GetBgName() const override { return GameEventData->BgName; }
    std::pair<int, std::string> GetMode() override { return { GameEventData->GameModeID, "Game" }; }
    virtual int GetQNum() const { return int(QuestionList.size()); }

    void ReadEntry(const Json& json, const Place& place) override;
    void LoadFiles(const QuillAIBase& entry) override { SetGameEventData(entry); }

    // Takes the settings from the files of the entry's scene; false when these are missing.
    bool SetGameEventData(const QuillAIBase& entry);

private:
    void ReadGameEventData(const Json& settings, const Place& place);
    void ArrangeQestionData();
};

}

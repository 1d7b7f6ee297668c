#pragma once
#include "data/TableData.h"
#include "data/TemplateResources.h"

namespace QuillbayTemplate {

NAMED_ENUM(MountType, Nothing = -1, Picture, Word) // what a figure of a game carries, a card shows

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

    // What the settings name.
    virtual List<std::string> GetSpriteNameList() const { return {}; }
    virtual List<std::string> GetSpineNameList() const { return {}; }
    virtual List<std::string> GetBgList() const { return {}; }
    virtual List<std::string> GetAllAudioNameList() const { return {}; }

protected:
    void ReadJsonData(Described& settings) const; // if there is any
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
    int GetQNum() const { return int(QuestionList.size()); }

    // What the game needs, its questions and its settings.
    virtual List<std::string> GetBgList() const { return GameEventData->GetBgList(); }
    List<std::string> GetSpineNameList() const { return GameEventData->GetSpineNameList(); }
    List<std::string> GetSpriteNameList() const { return GameEventData->GetSpriteNameList(); }
    virtual List<std::string> GetQuestionSpriteList() const;
    virtual List<std::string> GetAllAudioNameList() const;

    void ReadEntry(const Json& json, const Place& place) override;
    void LoadFiles(const QuillAIBase& entry) override { SetGameEventData(entry); }

    // Takes the settings from the files of the entry's scene; false when these are missing.
    bool SetGameEventData(const QuillAIBase& entry);

private:
    void ReadGameEventData(const Json& settings, const Place& place);
    virtual void ArrangeQestionData();
};

// The game with cards to turn.
struct GameDataCard : DataGameBase {
    HAS_FIELDS
    Shared<DataSimple> GetSimpleData(int index) override { return GetQuestion(index); }
    List<std::string> GetAllAudioNameList() const override;
};

// The games whose records name the pictures as they are.
struct GameDataPlain : GameDataCard {
    HAS_FIELDS
private:
    void ArrangeQestionData() override { }
};

// Games whose questions have pictures and sounds of their own, beside those of the options.
struct GameDataIllustrated : GameDataPlain {
    HAS_FIELDS
    List<std::string> GetQuestionSpriteList() const override;
    List<std::string> GetAllAudioNameList() const override;
};

// Lesson data may hold these two. The player needs nothing of them.
struct GameRelationData : Record {
    HAS_FIELDS
    int ID = 0;
    std::string JsonFile, ConfigList;
    List<Shared<Configs>> GameConfigses;
};
struct GameTemplareModeData : TemplateModeData {
    HAS_FIELDS
    int MountType = 0;
};

}

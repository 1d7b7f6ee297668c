#pragma once
#include "engine/core/Object.h"
#include "foundation/Constants.h"

namespace QuillbayTemplate {

class QuestionLogicBase;
struct DataSimple;
struct QuillAIBase;

struct QuestionTagData : Record {
    HAS_FIELDS
    std::string tName;
    int tType = 0;
};

// What a lesson's work list carries for each entry. The classes' names are part of the lesson data.
struct DataBase : Record, std::enable_shared_from_this<DataBase> {
    HAS_FIELDS
    int questionNum = 0;
    int64_t templateId = 0;
    int64_t sceneId = 0;
    int questionVersion = 0;
    List<QuestionTagData> questionTags;
    std::string PrefabName; // the template of the screen that shows it
    std::string DataClassName;
    std::string LogicClassName;
    Ptr<QuestionLogicBase> LogicBase; // plays it; no part of the text

    virtual std::string GetSceneId() const { return {}; }
    virtual std::string GetTemplateType() const { return {}; }
    virtual std::string GetPanelType() const { return {}; }
    // The names of the pictures and sounds that it needs.
    virtual List<std::string> GetAllFile();
    virtual Shared<DataSimple> GetSimpleData(int index);
    Shared<DataSimple> CurrentQuestion() { return GetSimpleData(-1); }
    virtual bool IsGame() const { return false; } // a game keeps its screen for the next one of its kind
    virtual std::string GetBgName() const { return {}; }
    // "Fun" or "Game" for entries whose resources lie in folders of their own, and the number of the folder.
    virtual std::pair<int, std::string> GetMode() { return {}; }
    // The simple questions inside it.
    virtual List<Shared<DataSimple>> GetQuestionList() { return {}; }

    // Takes over the text of a work-list entry. That leaves out some of what a record inside another one reads.
    virtual void ReadEntry(const Json& json, const Place& place);
    // Adds what lies in files of its own: a game's settings, a character's strokes.
    virtual void LoadFiles(const QuillAIBase&) { }
};

}

#pragma once
#include "data/DataSimple.h"
#include "data/LessonConfig.h"
#include "data/TempResData.h"

// Questions as the content server sends them. Each class turns its object into entries of the lesson's work list.
namespace QuillbayTemplate {

struct NeedBuildWebglUIBundleData;
struct ResSingleSceneData;

using WorkEntries = List<Shared<QuillAIBase>>;

struct QuestionRemoteBaseData : Record {
    HAS_FIELDS
    int64_t questionId = 0;
    int questionType = 0;
    int templateType = 0;
    int panelType = 0;
    int64_t sceneId = 0;
    int64_t templateId = 0;
    int questionVersion = 0;
    List<QuestionTagData> questionTags;

    // The class that the template type asks for, else the panel.
    static const char* GetClassNameByQtype(int templateType, int panelType);
    static Shared<QuestionRemoteBaseData> GetDataRemote(const Json& json, const Place& place);
    static Shared<QuestionRemoteBaseData> Read(const Json& json, const Place& place)
    {
        return GetDataRemote(json, place);
    }

    // The entries, none when the question cannot be used. The index is its place in the lesson, from 1.
    virtual WorkEntries GetRealData(int) { return {}; }
    virtual List<std::string> GetDownLoadResConfigUrl() { return {}; }
    virtual Map<std::string, TempResData> GetNeedDownLoadRes() { return {}; }
    std::string GetRealDataJsonString(); // the entries as JSON
};

// One row of a question. Slot 1 holds the right answer, unless the data says otherwise.
struct QuestionRemoteData : Record {
    struct Slot : Record {
        HAS_FIELDS
        int Id = 0;
        std::string Option, Pronunciation, PicName;
        List<std::string> PicNameList;
        std::string AudioName;
        std::string LineItemType;
        std::optional<bool> IsAnswer; // if the server says so

        // How a line question shows an option without a picture. The exact name or the number tells; else it is text.
        QuillbayConstant::LineItemType GetLineItemType() const;
    };

    HAS_FIELDS
    std::string Course, BgName;
    int QNum = 0;
    std::string QType, PanelType, TemplateType = "0";
    int ContentType = 0;
    std::string Remarks, AnswerExplanation;
    Numbered<Slot, 10> Slots;
    std::string Question;
    int ModeId = 0;
    std::string QuestionSound, EndAudioName, QuestionImage, IntroduceSound, LiveDes, TeachTarget, Stage;
    int Difficulty = 0, LessonId = 0;
    bool IsOpenVoiceTest = false, HasInteractive = false, HasStrFlashCard = false;
    std::string ShowMsgTitle, ShowMsg, IntroduceMsg;

    QuestionRemoteData();
    bool IsAnswer(const Slot& slot) const;
    const std::string& ConfigAnswer() const; // of the first slot that is right, else of slot 1
};
using QuestionRows = List<Shared<QuestionRemoteData>>;

struct RemoteQuestionData : Record {
    HAS_FIELDS
};

// The usual question: one entry, made of the first row. Others derive from it.
struct HomeWorkQuestionData : QuestionRemoteBaseData {
    HAS_FIELDS
    QuestionRows data;

    WorkEntries GetRealData(
        int index) override; // made once; asked again, the records look for files that came meanwhile
    Map<std::string, TempResData> GetNeedDownLoadRes() override;

    using TypeRow = NeedBuildWebglUIBundleData;
    virtual WorkEntries GetAiBaseDataByJson(const TypeRow& type, const QuestionRows& rows, int index);
    virtual Shared<DataSimple> GetDataSimpleByOneJson(const QuestionRemoteData& row);

protected:
    // A record of the class for the question's types, with the row's plain fields. Null when there is no such class
    // yet.
    Shared<DataSimple> GetDataByQType(const QuestionRemoteData& row) const;
    List<Shared<DataSimple>> GetDataSimpleByJson(const QuestionRows& rows);

    Shared<ResSingleSceneData> FindScene() const;
    // What the question's own object says about any record, and about a simple one.
    void SetIds(DataBase& record, const TypeRow& type) const;
    void SetCodes(DataSimple& record, const TypeRow& type, int index) const;
    // An entry with the record; the scene, if there is one, gives it its ids and, to a simple record, its background.
    Shared<QuillAIBase> MakeEntry(Shared<DataBase> record) const;

private:
    std::optional<WorkEntries> realData;
};

}

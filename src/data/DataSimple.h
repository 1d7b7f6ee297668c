#pragma once
#include "data/DataBase.h"

namespace QuillbayTemplate {

struct TableDataBase;
struct TempResData;

// One answer to choose, match or read.
struct OptionData : Record {
    HAS_FIELDS
    int Id = 0;
    std::string Option;
    std::string Pronunciation;
    std::string PicName; // several names are joined by "|"
    List<std::string> PicName1; // the names in PicName, one by one
    std::string AudioName;
    bool IsAnswer = false;
    std::string PicUrl;
    std::string AudioUrl;

    OptionData() = default;
    OptionData(std::string option, std::string picName, std::string audioName, bool isAnswer, std::string pronunciation,
        int id);
};

struct QuestionData : Record {
    HAS_FIELDS
    std::string Option, AudioName;

    QuestionData() = default;
    QuestionData(std::string option, std::string audioName) : Option(std::move(option)), AudioName(std::move(audioName))
    {
    }
};

// One question with its options.
struct DataSimple : DataBase {
    HAS_FIELDS
    std::string Course;
    std::string BgName;
    std::string Title;
    std::string QType; // the three type codes, as decimal text
    std::string PanelType;
    std::string TemplateType = "0";
    int ContentType = 0;
    std::string Remarks;
    std::string AnswerExplanation;
    List<Shared<OptionData>> OptionDataList;
    std::string Question;
    int langType = 0;
    std::string ConfigAnswer; // the text of the right option
    int ModeId = 0;
    std::string QuestionSound;
    std::string EndAudioName;
    std::string QuestionImage;
    std::string IntroduceSound;
    std::string LiveDes;
    std::string TeachTarget;
    std::string Stage;
    int Difficulty = 0;
    int LessonId = 0;
    int64_t GameTemplateId = 0;
    int64_t SceneId = 0;
    int64_t QId = 0; // 0: its pictures and sounds are packaged
    int QNum = 0;
    std::string FontName;
    std::string IntroduceMsg;

    DataSimple() = default;
    explicit DataSimple(const TableDataBase& row);

    std::string GetSceneId() const override { return ToText(SceneId); }
    std::string GetTemplateType() const override { return TemplateType; }
    std::string GetPanelType() const override { return PanelType; }
    std::string GetBgName() const override { return BgName; }
    List<std::string> GetAllFile() override;
    Shared<DataSimple> GetSimpleData(int index) override;
    void ReadEntry(const Json& json, const Place& place) override;
    void AfterRead() override;

    // The way to the options, whatever their kind: some questions have a list of their own that hides the plain one.
    virtual List<Shared<OptionData>> GetOptionList() const { return OptionDataList; }

    // For reports: names joined by commas.
    virtual std::string GetOptionSprites() const;
    virtual std::string GetOptionAudios() const;

    Shared<OptionData> GetAnswer() const; // the first right option
    std::string OfAnswer(std::string OptionData::* text) const; // empty without one
    List<std::string> OfOptions(std::string OptionData::* text) const;
    std::string GetOptions() const;
    const std::string& GetAnswerExplanation() const { return AnswerExplanation; }
    std::string GetPicName(const std::string& picName) const;
    std::string GetAudioName(const std::string& audioName) const;

    // With endings, for lessons whose files are fetched one by one.
    List<std::string> GetStreamFileName() const;
    static void AddFiles(List<std::string>& files, const std::string& fileName, const char* extension);
    // The stroke files of a character to trace, by address.
    virtual Map<std::string, TempResData> GetNeedDownSvgUrl() const;
    // Of a character to trace: the sounds of its strokes and the name of its picture. Strokes that have sounds of their
    // own ("0&first*2&third") become those that are asked.
    static void AddWriteAudioFiles(DataSimple& config, List<std::string>& fileNames);

protected:
    List<std::string> NamedFiles() const; // of the options and of the question itself, each once
};

// Questions whose class only says what they are.
#define SIMPLE_QUESTION(Name, Base)                                                                                    \
    struct Name : Base {                                                                                               \
        HAS_FIELDS                                                                                                     \
        using Base::Base;                                                                                              \
    };
SIMPLE_QUESTION(DataDraw, DataSimple)
SIMPLE_QUESTION(DataPicBook, DataSimple)
SIMPLE_QUESTION(DataReadFollow, DataSimple)
SIMPLE_QUESTION(DataSelectCourse, DataSimple)
SIMPLE_QUESTION(DataSingleSelect, DataSimple)
SIMPLE_QUESTION(DataWordSwitchCard, DataSimple)

// An option of a line question may have several pictures and sounds.
struct DataLinesSelect : DataSimple {
    HAS_FIELDS
    using DataSimple::DataSimple;
    std::string GetOptionSprites() const override;
    std::string GetOptionAudios() const override;
};

// Takes over no more than its codes and its options.
struct DataPictureToSelect : DataSimple {
    HAS_FIELDS
    DataPictureToSelect() = default;
    explicit DataPictureToSelect(const TableDataBase& row);
    void ReadEntry(const Json& json, const Place& place) override;
    void AfterRead() override { } // the text marks the answer
};

// Several simple questions that make one.
struct SimpleDataContainer : DataSimple {
    HAS_FIELDS
    using DataSimple::DataSimple;
    List<Shared<DataSimple>> QuestionList;

    List<std::string> GetAllFile() override;
    List<Shared<DataSimple>> GetQuestionList() override { return QuestionList; }
};

// The simple question of the in-class types; the text goes back with the answers.
struct DataClassIn : DataSimple {
    HAS_FIELDS
    using DataSimple::DataSimple;
    std::string EncodeParams;
};

namespace Utils {
std::string GetBGName(const DataSimple& data);
QuillbayConstant::SubQuestionType GetPanelType(const DataSimple& data); // by what question and answer consist of
std::string GetMaxLenghtOption(const List<Shared<OptionData>>& list);
}

}

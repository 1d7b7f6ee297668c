#pragma once
#include "data/DataSimple.h"

namespace QuillbayTemplate {

// One row of a question table: 37 columns between commas, in the order of the fields.
struct Configs : Record {
    struct OptionColumns : Record {
        HAS_FIELDS
        std::string Option, Pic, Audio;
    };

    HAS_FIELDS
    std::string Course;
    int QNum = 0;
    std::string QType, PanelType, ContentType, Question, Answer, AnswerExplanation;
    Numbered<OptionColumns, 6> Options;
    std::string Remarks, ModeId, QuesionAudio, EndAudioName, QuestionImage, IntroduceSound, LiveDes, TeachTarget, Stage,
        LessonId, Difficulty;

    Configs() = default;
    explicit Configs(std::string_view row) { ParseRows(row); }
    void ParseRows(std::string_view row);
};

// The row with its options put together; a DataSimple can be made of it.
struct TableDataBase : Record {
    HAS_FIELDS
    std::string Course;
    int QId = 0;
    std::string QType, PanelType;
    int ContentType = 0;
    std::string Question, Answer, AnswerExplanation;
    List<Shared<OptionData>> OptionDataList;
    std::string Remarks;
    int ModeId = 0;
    std::string QuesionAudio, EndAudioName, QuestionImage, IntroduceSound, LiveDes, TeachTarget, Stage;
    int LessonId = 0;
    std::string Difficulty;
    int QNum = 0;
    int64_t GameTemplateId = 0, SceneId = 0;

    TableDataBase() = default;
    explicit TableDataBase(const Configs& configs);
    static int GetContentType(std::string_view type); // of a letter code; -1 when there is none such
};

// How hard a type of question is, when nobody says: 0 for unknown types.
int GetDifficulty(std::string_view qType);

}

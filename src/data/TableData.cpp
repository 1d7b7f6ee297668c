/*
 * Turns a comma-separated row of a question table into a record with typed values and a list of
 * options. Configs takes the columns in by position, mostly as text; TableDataBase then converts
 * numbers and letter codes, fills in a missing difficulty and keeps the options that have text.
 */
#include "data/TableData.h"

#include "engine/core/Log.h"

namespace QuillbayTemplate {

// The order in Configs is the order of the columns, since ParseRows pairs column i with field i.
// Options takes 18 of them, three for each of six options.
FIELDS(Configs::OptionColumns, Record, Option, Pic, Audio)
FIELDS(Configs, Record, Course, QNum, QType, PanelType, ContentType, Question, Answer, AnswerExplanation, Options,
    Remarks, ModeId, QuesionAudio, EndAudioName, QuestionImage, IntroduceSound, LiveDes, TeachTarget, Stage, LessonId,
    Difficulty)
FIELDS(TableDataBase, Record, Course, QId, QType, PanelType, ContentType, Question, Answer, AnswerExplanation,
    OptionDataList, Remarks, ModeId, QuesionAudio, EndAudioName, QuestionImage, IntroduceSound, LiveDes, TeachTarget,
    Stage, LessonId, Difficulty, QNum, GameTemplateId, SceneId)

static int NumberOr0(std::string_view text)
{
    int number = 0;
    ParseValue(text, number);
    return number;
}

void Configs::ParseRows(std::string_view row)
{
    const std::vector<std::string> columns = Split(row, ",");
    const std::span<const Field> fields = GetFields().All();
    constexpr size_t needed = 32; // the last five may be missing
    // A row of 34 columns fills 34 fields, and one of 40 fills 37. A row with fewer than 32 still
    // runs to 32, so that at() throws.
    for (size_t i = 0; i < std::max(needed, std::min(columns.size(), fields.size())); ++i) {
        // A column that cannot be parsed is logged and the rest of the row is still read.
        if (!fields[i].type->Parse(fields[i].In(*this), columns.at(i), nullptr))
            Log::Information("QNum " + columns[i] + " is Wrong!");
    }
    Course = Trim(Course);
    // Line breaks are written as a backslash and an n in the table.
    LiveDes = Replace(LiveDes, "\\n", "\n");
}

// ModeId and LessonId become 0 when their text is no number. An empty Difficulty comes from the
// question type: type "3" gives "2".
TableDataBase::TableDataBase(const Configs& configs)
    : Course(configs.Course), QId(configs.QNum), QType(configs.QType), PanelType(configs.PanelType),
      ContentType(GetContentType(configs.ContentType)), Question(configs.Question), Answer(configs.Answer),
      AnswerExplanation(configs.AnswerExplanation), Remarks(configs.Remarks), ModeId(NumberOr0(configs.ModeId)),
      QuesionAudio(configs.QuesionAudio), EndAudioName(configs.EndAudioName), QuestionImage(configs.QuestionImage),
      IntroduceSound(configs.IntroduceSound), LiveDes(configs.LiveDes), TeachTarget(configs.TeachTarget),
      Stage(configs.Stage), LessonId(NumberOr0(configs.LessonId)),
      Difficulty(configs.Difficulty.empty() ? ToText(GetDifficulty(configs.QType)) : configs.Difficulty)
{
    if (configs.Options[0].Option.empty())
        Log::Warning(Format("课程: {0} 题号:{1} 没有第一个选项", Course, QId));
    // Options without text are skipped and the later ones move up: with only the first and third
    // filled, the third gets index 1.
    for (const Configs::OptionColumns& columns : configs.Options) {
        if (!columns.Option.empty())
            OptionDataList.push_back(
                std::make_shared<OptionData>(columns.Option, columns.Pic, columns.Audio, false, "", 0));
    }
}

int TableDataBase::GetContentType(std::string_view type)
{
    // The letters in the order of the enumeration.
    const size_t kind = std::string_view("yzcjhpavs").find(type);
    // The length matters: find would place empty text at 0 and "zc" at 1. A single "c" gives 2.
    return type.size() == 1 && kind != type.npos ? int(kind) : -1;
}

int GetDifficulty(std::string_view qType)
{
    switch (NumberOr0(qType)) {
    case 1:
        return 1;
    case 2:
    case 3:
        return 2;
    case 4:
        return 3;
    default:
        return 0;
    }
}

}

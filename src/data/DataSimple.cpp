#include "data/DataSimple.h"

#include "data/TableData.h"
#include "data/TempResData.h"
#include "engine/core/Log.h"

namespace QuillbayTemplate {

FIELDS(OptionData, Record, Id, Option, Pronunciation, PicName, PicName1, AudioName, IsAnswer, PicUrl, AudioUrl)
FIELDS(QuestionData, Record, Option, AudioName)
FIELDS(DataSimple, DataBase, Course, BgName, Title, QType, PanelType, TemplateType, ContentType, Remarks,
    AnswerExplanation, OptionDataList, Question, langType, ConfigAnswer, ModeId, QuestionSound, EndAudioName,
    QuestionImage, IntroduceSound, LiveDes, TeachTarget, Stage, Difficulty, LessonId, GameTemplateId, SceneId, QId,
    QNum, FontName, IntroduceMsg)
FIELDS(DataDraw, DataSimple)
FIELDS(DataPicBook, DataSimple)
FIELDS(DataReadFollow, DataSimple)
FIELDS(DataSelectCourse, DataSimple)
FIELDS(DataSingleSelect, DataSimple)
FIELDS(DataWordSwitchCard, DataSimple)
FIELDS(DataLinesSelect, DataSimple)
FIELDS(DataPictureToSelect, DataSimple)
FIELDS(SimpleDataContainer, DataSimple, QuestionList)
FIELDS(DataClassIn, DataSimple, EncodeParams)

static constexpr int WriteFollowPanel = int(QuillbayConstant::SubQuestionType::WriteFollow);

static void AddOnce(List<std::string>& names, const std::string& name)
{
    if (!name.empty() && !names.Contains(name))
        names.push_back(name);
}

OptionData::OptionData(
    std::string option, std::string picName, std::string audioName, bool isAnswer, std::string pronunciation, int id)
    : Id(id), Option(std::move(option)), Pronunciation(std::move(pronunciation)), PicName(std::move(picName)),
      AudioName(std::move(audioName)), IsAnswer(isAnswer)
{
    if (PicName.find('|') != PicName.npos) {
        for (std::string& name : Split(PicName, "|"))
            PicName1.push_back(std::move(name));
    }
}

static void MarkAnswer(const DataSimple& data)
{
    if (data.ConfigAnswer.empty())
        return;
    for (const Shared<OptionData>& option : data.GetOptionList()) {
        if (option->Option == data.ConfigAnswer) {
            option->IsAnswer = true;
            return;
        }
    }
}

DataSimple::DataSimple(const TableDataBase& row)
    : Course(row.Course), QType(row.QType), PanelType(row.PanelType), ContentType(row.ContentType),
      Remarks(row.Remarks), AnswerExplanation(row.AnswerExplanation), OptionDataList(row.OptionDataList),
      Question(row.Question), ConfigAnswer(row.Answer), ModeId(row.ModeId), QuestionSound(row.QuesionAudio),
      EndAudioName(row.EndAudioName), QuestionImage(row.QuestionImage), IntroduceSound(row.IntroduceSound),
      LiveDes(row.LiveDes), TeachTarget(row.TeachTarget), Stage(row.Stage), LessonId(row.LessonId),
      GameTemplateId(row.GameTemplateId), SceneId(row.SceneId), QId(row.QId), QNum(row.QNum)
{
    ParseValue(row.Difficulty, Difficulty);
    if (OptionDataList.empty())
        Log::Error(Format("课程: {0} 题号:{1} 没有选项", Course, QId));
    using QuillbayConstant::QuestionType;
    QuestionType type {};
    if (!ParseEnum(QType, type))
        Log::Error(Format("课程: {0} 题号:{1}: no question type \"{2}\"", Course, QId, QType));
    if (ConfigAnswer.empty() && type != QuestionType::FollowRead && type != QuestionType::LineConnect)
        Log::Error(Format("课程: {0} 题号:{1} 答案为空", Course, QId));
    MarkAnswer(*this);
}

void DataSimple::ReadEntry(const Json& json, const Place& place)
{
    DataBase::ReadEntry(json, place);
    AnswerExplanation.clear();
    langType = 0;
}

void DataSimple::AfterRead() { MarkAnswer(*this); }

Shared<DataSimple> DataSimple::GetSimpleData(int) { return std::static_pointer_cast<DataSimple>(shared_from_this()); }

Shared<OptionData> DataSimple::GetAnswer() const
{
    for (const Shared<OptionData>& option : GetOptionList()) {
        if (option->IsAnswer)
            return option;
    }
    return nullptr;
}

std::string DataSimple::OfAnswer(std::string OptionData::* text) const
{
    const Shared<OptionData> answer = GetAnswer();
    return answer ? *answer.*text : "";
}

List<std::string> DataSimple::OfOptions(std::string OptionData::* text) const
{
    List<std::string> texts;
    for (const Shared<OptionData>& option : GetOptionList())
        texts.push_back(*option.*text);
    return texts;
}

std::string DataSimple::GetOptions() const { return Join(OfOptions(&OptionData::Option), ","); }

std::string DataSimple::GetPicName(const std::string& picName) const
{
    return QId ? picName : Format("{0}/{1}.png", ResourcesConstants::ReportSpritesBasePath, picName);
}
std::string DataSimple::GetAudioName(const std::string& audioName) const
{
    return QId ? audioName : Format("{0}/{1}.mp3", ResourcesConstants::ReportCourseAudioBasePath, audioName);
}

std::string DataSimple::GetOptionSprites() const
{
    List<std::string> names;
    for (const Shared<OptionData>& option : GetOptionList())
        names.push_back(GetPicName(option->PicName));
    return JoinFilled(names, ",");
}
std::string DataSimple::GetOptionAudios() const
{
    List<std::string> names;
    for (const Shared<OptionData>& option : GetOptionList())
        names.push_back(GetAudioName(option->AudioName));
    return JoinFilled(names, ",");
}

List<std::string> DataSimple::GetAllFile()
{
    if (Trim(PanelType).empty() || GetOptionList().empty())
        return {};
    List<std::string> names = NamedFiles();
    if (Trim(PanelType) == ToText(WriteFollowPanel)) {
        for (const auto& [address, file] : GetNeedDownSvgUrl())
            names.push_back(address);
    }
    return names;
}

List<std::string> DataSimple::NamedFiles() const
{
    List<std::string> names;
    for (const Shared<OptionData>& option : GetOptionList()) {
        if (option->PicName1.empty())
            AddOnce(names, option->PicName);
        for (const std::string& name : option->PicName1)
            AddOnce(names, name);
        if (option->AudioName.find_first_of("*&") == std::string::npos)
            AddOnce(names, option->AudioName);
    }
    for (const std::string& name : { QuestionImage, EndAudioName, QuestionSound, IntroduceSound })
        AddOnce(names, name);
    return names;
}

List<std::string> DataSimple::GetStreamFileName() const
{
    List<std::string> files;
    AddFiles(files, QuestionImage, ".png");
    AddFiles(files, QuestionSound, ".mp3");
    AddFiles(files, EndAudioName, ".mp3");
    AddFiles(files, IntroduceSound, ".mp3");
    for (const Shared<OptionData>& option : GetOptionList()) {
        AddFiles(files, option->AudioName, ".mp3");
        AddFiles(files, option->PicName, ".png");
    }
    return files;
}

void DataSimple::AddFiles(List<std::string>& files, const std::string& fileName, const char* extension)
{
    if (!fileName.empty())
        files.push_back(fileName + extension);
}

Map<std::string, TempResData> DataSimple::GetNeedDownSvgUrl() const { return {}; }

std::string DataLinesSelect::GetOptionSprites() const
{
    List<std::string> names;
    for (const Shared<OptionData>& option : GetOptionList()) {
        if (option->PicName.empty())
            continue;
        for (const std::string& name : Split(option->PicName, "|"))
            names.push_back(GetPicName(name));
    }
    return JoinFilled(names, ",");
}
std::string DataLinesSelect::GetOptionAudios() const
{
    List<std::string> names;
    for (const Shared<OptionData>& option : GetOptionList()) {
        if (option->AudioName.empty()) {
            Log::Information("数据统计 OptionDataList[i].AudioName == null， 跳过");
            continue;
        }
        for (const std::string& name : Split(option->AudioName, "|"))
            names.push_back(GetAudioName(name));
    }
    return JoinFilled(names, ",");
}

template<class Source>
static void TakeOver(DataPictureToSelect& question, const Source& from)
{
    question.Course = from.Course;
    question.QId = from.QId;
    question.QNum = from.QNum;
    question.QType = from.QType;
    question.PanelType = from.PanelType;
    question.ContentType = from.ContentType;
    question.OptionDataList = from.OptionDataList;
}

DataPictureToSelect::DataPictureToSelect(const TableDataBase& row) { TakeOver(*this, row); }

void DataPictureToSelect::ReadEntry(const Json& json, const Place& place)
{
    DataPictureToSelect read;
    read.DataBase::ReadEntry(json, place);
    static_cast<DataBase&>(*this) = read;
    TakeOver(*this, read);
}

List<std::string> SimpleDataContainer::GetAllFile()
{
    List<std::string> names;
    for (const Shared<DataSimple>& question : QuestionList) {
        for (const std::string& name : question->GetAllFile())
            AddOnce(names, name);
    }
    return names;
}

std::string Utils::GetBGName(const DataSimple& data)
{
    return Format("{0}_bj{1}_{2}", Cut(data.Course, 0, 2), data.QType, data.PanelType);
}

QuillbayConstant::SubQuestionType Utils::GetPanelType(const DataSimple& data)
{
    using enum QuillbayConstant::SubQuestionType;
    const bool toPicture = !data.OfAnswer(&OptionData::PicName).empty();
    if (!data.QuestionSound.empty())
        return toPicture ? ListenToPicture : ListenToText;
    if (!data.QuestionImage.empty())
        return toPicture ? PictureToPicture : PictureToSelect;
    return toPicture ? TextToPicture : TextToText;
}

std::string Utils::GetMaxLenghtOption(const List<Shared<OptionData>>& list)
{
    const auto longest = std::max_element(
        list.begin(), list.end(), [](const auto& a, const auto& b) { return Length(a->Option) < Length(b->Option); });
    return longest == list.end() ? "" : (*longest)->Option;
}

}

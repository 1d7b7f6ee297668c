/*
 * Prepares a question in which a pupil writes a character: its stroke data, the sounds of its
 * strokes and a picture of it. The character's code names the files, and the chosen strokes are
 * added to the picture's name. AfterRead derives these names from the record; LoadFiles later
 * loads the stroke data and then draws and stores the picture, which needs that data.
 * StrokeIndexList counts strokes from 0, while the default sound names count from 1.
 */
#include "data/WriteFollowData.h"

#include "data/StrokePicture.h"
#include "data/TempResData.h"
#include "engine/core/Log.h"
#include "engine/net/Address.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "resources/KiteResManager.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

FIELDS(Vp, Record, x, y)
FIELDS(DataLinePoints, Record, StartPoint, EndPoint, ControlsPoint)
FIELDS(DataChineseStrokes, Record, LinePoints)
FIELDS(DataChineseWriter, Record, OutStrokes, Strokes, Character)
FIELDS(DataWriteFollow, DataSimple, SvgName, WriterData, StrokeAudioList, IsStrokes, StrokeIndexList)

void DataChineseWriter::AfterRead() { Character = Trim(Character); }

// The right answer goes first, then the first option; null only when there are no options.
Shared<OptionData> DataWriteFollow::Character() const
{
    const Shared<OptionData> answer = GetAnswer();
    return answer || OptionDataList.empty() ? answer : OptionDataList[0];
}

// The name is the decimal code of the option's last UTF-16 unit: U+4E00 gives "19968". Without a
// character or text it is empty.
std::string DataWriteFollow::GetChineseSvgName() const
{
    const Shared<OptionData> character = Character();
    const std::u16string units = character ? ToUnits(character->Option) : u"";
    return units.empty() ? "" : ToText(int(units.back()));
}

// The chosen strokes are part of the name, so each choice has its own picture: 19968 with strokes
// 0 and 2 gives "19968_02", the whole character "19968".
std::string DataWriteFollow::PictureName() const
{
    std::string name = SvgName;
    if (IsStrokes)
        name += "_";
    for (int stroke : StrokeIndexList)
        name += ToText(stroke);
    return name;
}

// Where only some strokes are written, the question's sound is followed by pairs of stroke and
// sound, as in "question|0&a;2&b". Strokes and sounds are paired by position, and the shorter list
// ends the pairs.
std::string DataWriteFollow::GetOptionAudios() const
{
    const std::string question = GetAudioName(QuestionSound);
    if (!IsStrokes)
        return question;
    List<std::string> strokes;
    for (size_t i = 0; i < std::min(StrokeIndexList.size(), StrokeAudioList.size()); ++i)
        strokes.push_back(Format("{0}&{1}", StrokeIndexList[i], GetAudioName(StrokeAudioList[i])));
    return question + "|" + Join(strokes, ";");
}

// The record must be a DataWriteFollow, or the cast throws, and must have an option. The first
// option's AudioName decides: empty means all strokes with their default sounds, and text such as
// "0&a*2&b" chooses strokes 0 and 2 with sounds a and b. A name without either sign adds nothing.
void DataSimple::AddWriteAudioFiles(DataSimple& config, List<std::string>& fileNames)
{
    auto& character = dynamic_cast<DataWriteFollow&>(config);
    const std::string sounds = character.OptionDataList[0]->AudioName;
    const auto addOnce = [&fileNames](const std::string& name) {
        if (!fileNames.Contains(name))
            fileNames.push_back(name);
    };
    if (sounds.empty()) {
        const size_t strokes = character.WriterData ? character.WriterData->Strokes.size() : 0;
        for (size_t i = 1; i <= strokes; ++i)
            addOnce(ResourcesConstants::WriteStokeSoundPre + ToText(i));
        fileNames.push_back(character.SvgName);
    } else if (sounds.find_first_of("&*") != sounds.npos) {
        // The strokes from the text replace those that the record had.
        character.StrokeIndexList.clear();
        for (const std::string& piece : Split(sounds, "*")) {
            const std::vector<std::string> parts = Split(piece, "&");
            int stroke = 0;
            // A piece without a sound or a stroke number is left out altogether, so its stroke is
            // not chosen either.
            if (parts.size() < 2 || parts[1].empty() || !ParseValue(parts[0], stroke))
                continue;
            addOnce(parts[1]);
            character.StrokeIndexList.push_back(stroke);
        }
        // This must come before PictureName, which puts the "_" in only when the flag is set.
        character.IsStrokes = true;
        fileNames.push_back(character.PictureName());
    }
}

// Gives two files, the drawing under the character's code and the stroke data under the escaped
// option text. The address is also the key, so a file cannot be listed twice.
Map<std::string, TempResData> DataWriteFollow::GetNeedDownSvgUrl() const
{
    Map<std::string, TempResData> files;
    const Shared<OptionData> character = Character();
    if (!character)
        return files;
    LessonData& lesson = LessonData::instance();
    const SDKServerConfig& servers = lesson.GameConfig.SdkServerConfig;
    const std::string folder = lesson.AppParams.envType == EnvType::Release
        ? servers.cdn_release_url + "/teach/pro/svg/"
        : servers.cdn_test_url + "/teach/dev/test_zip/";
    for (const std::string& address : { folder + "ChineseWordSvg/" + GetChineseSvgName() + ".svg",
             folder + "ChineseWordJson/" + EscapePart(character->Option) + ".json" })
        files[address].url = address;
    return files;
}

// SvgName and IsStrokes are worked out anew here, so values read for them do not last.
void DataWriteFollow::AfterRead()
{
    DataSimple::AfterRead();
    SvgName = GetChineseSvgName();
    IsStrokes = !StrokeIndexList.empty();
    for (std::string& name : StrokeAudioList)
        name = Trim(name);
    NameStrokes();
}

// Sounds that are already there stay, so a second call changes nothing. It runs after reading and
// again after loading, because the stroke count may only be known then.
void DataWriteFollow::NameStrokes()
{
    if (!WriterData || !StrokeAudioList.empty())
        return;
    for (size_t i = 1; i <= WriterData->Strokes.size(); ++i)
        StrokeAudioList.push_back(ResourcesConstants::WriteStokeSoundPre + ToText(i));
}

// Without a resource manager the result is empty, which callers treat like a missing file.
static std::string LoadConfig(const std::string& name)
{
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    return resources ? resources->LoadConfig(name) : "";
}

void DataWriteFollow::LoadStrokes()
{
    SvgName = GetChineseSvgName();
    const std::string strokes = GetAnswer() ? LoadConfig(SvgName) : "";
    // When nothing was loaded, stroke data that came with the record is kept.
    if (!strokes.empty())
        WriterData = ReadRecord<DataChineseWriter>(strokes, SvgName);
    NameStrokes();
}

// Preset bundles and questions without a right answer load nothing. The strokes come first: the
// picture is named after SvgName and coloured by the number of strokes.
void DataWriteFollow::LoadFiles(const QuillAIBase&)
{
    if (LessonData::instance().CurrentClassType == ClassType::PresetBundle || !GetAnswer())
        return;
    LoadStrokes();
    StorePicture();
}

// Once drawn, a picture serves later lessons too.
void DataWriteFollow::StorePicture() const
{
    const std::string name = PictureName();
    const std::string file = Format("{0}Svgs/{1}.png", WebGLBundleConstant::StreamResPath(), name);
    if (Files::Exists(file))
        return Log::Information("本地已经有对应的资源不需要重新写入");
    const std::string svg = LoadConfig(SvgName + ".svgtext");
    // Both the stroke data and the drawing must be there. A stored picture is not drawn again, so
    // one made from half the data would stay.
    if (LoadConfig(SvgName).empty() || svg.empty())
        return Log::Warning("svg对应的配置为空");
    const Pixels picture = DrawStrokes(svg, *this);
    if (!picture)
        return Log::Warning(Format("{0}: the strokes cannot be drawn", name));
    if (Files::Write(file, EncodePng(picture)))
        Log::Information("写入本地SVG资源  ---  " + file);
}

// Only x and y are kept, so z does not survive the way to Vp and back.
List<Vp> Utils::GetVpList(const List<Vec3>& points)
{
    List<Vp> list;
    for (const Vec3& point : points)
        list.emplace_back(point.x, point.y);
    return list;
}
List<Vec3> Utils::GetVector3List(const List<Vp>& points)
{
    List<Vec3> list;
    for (const Vp& point : points)
        list.emplace_back(point.x, point.y);
    return list;
}

}

/*
 * Gathers helpers for sprites and child nodes, random choices, audio bytes, text checks, geometry,
 * report ids and request signing. They are largely independent, but some come in pairs that must
 * change together: GetWavBytes describes in its header what ConvertClipToBytes writes, and the id
 * getters undo CreateInstanceId with the same base. Two things outlast a call and are shared by
 * the callers: the font cached in EnlishShowFont and the colours left in
 * UIConstants::RandomColorList.
 */
#include "foundation/utils/Utils.h"

#include "data/WriteFollowData.h"
#include "engine/core/Base64.h"
#include "engine/core/Clock.h"
#include "engine/core/Crypto.h"
#include "engine/core/Loop.h"
#include "engine/core/Pattern.h"
#include "engine/graphics/Font.h"
#include "engine/net/Address.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Files.h"
#include "engine/ui/Image.h"
#include "foundation/ui/UIName.h"
#include "foundation/utils/Random.h"
#include "resources/KiteResManager.h"
#include "server/QuillDebug.h"

namespace QuillbayTemplate {

// ---- Pictures and screens

// The template of this name holds what many screens share.
class SpineMaterialAsset : public Component {
    HAS_FIELDS
public:
    Ptr<Font> EnglishShowFont;
};
FIELDS(SpineMaterialAsset, Component, EnglishShowFont)

Ptr<Font> Utils::EnlishShowFont()
{
    static Ptr<Font> m_EnlishShowFont;
    // Only a font that was found is kept; after a failure the next call loads again and logs
    // again.
    if (m_EnlishShowFont)
        return m_EnlishShowFont;
    const Ptr<Node> original = KiteResManager::Instance()->LoadUiPrefab(UIName::SpineMaterialAsset);
    const Ptr<SpineMaterialAsset> shared = original ? original->Get<SpineMaterialAsset>() : nullptr;
    m_EnlishShowFont = shared ? shared->EnglishShowFont : nullptr;
    if (!m_EnlishShowFont) {
        // Names the first link that is absent: the template, the component on it, or its font
        // reference.
        QuillDebug::LogError(std::string("找不到对应的材质--")
            + (!original      ? "没有没有预设"
                    : !shared ? "没有脚本"
                              : "没有引用"));
    }
    return m_EnlishShowFont;
}

Ptr<Sprite> Utils::LoadCourseSprite(const std::string& fileName)
{
    return Resources::Load<Sprite>(Files::Join(ResourcesConstants::SpritesBasePath, fileName));
}
Ptr<Sprite> Utils::LoadCommonSprite(const std::string& fileName)
{
    return Resources::Load<Sprite>(Files::Join(ResourcesConstants::CommonSpritesBasePath, fileName));
}
void Utils::ChangeCourseSprite(Ptr<Image> image, const std::string& name) { image->SetSprite(LoadCourseSprite(name)); }
void Utils::ChangeCommonSprite(Ptr<Image> image, const std::string& name) { image->SetSprite(LoadCommonSprite(name)); }

std::string Utils::GetReportSpritePath(const std::string& fileName)
{
    return Format("{0}/{1}.png", ResourcesConstants::ReportSpritesBasePath, fileName);
}
std::string Utils::GetReportSoundPath(const std::string& fileName)
{
    return Format("{0}/{1}.mp3", ResourcesConstants::ReportCourseAudioBasePath, fileName);
}

Bytes Utils::GetTexure2DByte(const Texture& texture) { return EncodePng(texture.GetPixels()); }
// Encodes the whole texture of the sprite, even if the sprite shows just a part of it.
Bytes Utils::GetByteBySprite(const Sprite& sprite) { return GetTexure2DByte(*sprite.texture); }

void Utils::SetTargetFrame(int frame)
{
    Loop::SetTargetRate(frame);
    QuillDebug::Log(Format("set targetFrameRate: {0}", frame));
}

void Utils::ResizeContent(Ptr<Node> obj)
{
    if (obj)
        Layout::RebuildBelow(*obj);
}

std::string Utils::GetBGName(const DataSimple& data)
{
    // A Course starting with "M1", QType 3 and PanelType 2 give "M1_bj3_2".
    return Format("{0}_bj{1}_{2}", Cut(data.Course, 0, 2), data.QType, data.PanelType);
}

QuillbayConstant::SubQuestionType Utils::GetPanelType(const DataSimple& data)
{
    using enum QuillbayConstant::SubQuestionType;
    const std::shared_ptr<OptionData> answer = data.GetAnswer();
    const bool toPicture = answer && !answer->PicName.empty();
    // Sound goes before image, and image before text, when a question has more than one. The
    // answer decides the other half by its PicName; without an answer it counts as text.
    if (!data.QuestionSound.empty())
        return toPicture ? ListenToPicture : ListenToText;
    if (!data.QuestionImage.empty())
        return toPicture ? PictureToPicture : PictureToSelect;
    return toPicture ? TextToPicture : TextToText;
}

FIELDS(Utils::LoadFormAssetData, Record, FormType)
std::shared_ptr<Utils::LoadFormAssetData> Utils::GetFormAssetData()
{
    return ReadRecord<LoadFormAssetData>(Resources::ReadText("LoadFormAsset.json").value_or(""));
}

// Reuses the children in their order and clones original only for those that are lacking. With
// five children and three needed, the last two are hidden, not removed, and wait for a later call.
List<Ptr<Node>> Utils::ShowChildren(Node& parent, const Node& original, int countNeed)
{
    List<Ptr<Node>> shown;
    for (int i = 0; i < countNeed; ++i) {
        Ptr<Node> child = size_t(i) < parent.Children().size() ? parent.Child(i) : nullptr;
        if (!child) {
            child = original.Clone(&parent);
            // Only clones are reset; children that were there keep their scale and position.
            child->SetScale(1);
            child->SetLocalPosition({});
        }
        child->SetShown(true);
        shown.push_back(child);
    }
    for (size_t i = shown.size(); i < parent.Children().size(); ++i)
        parent.Child(i)->SetShown(false);
    return shown;
}

// ---- Chance

int Utils::GetRandomSeed() { return RandomNumber(0, 999998); }

List<Vec2> Utils::GetRandomPos(
    const List<std::shared_ptr<TemplateResourcesData>>& resDataList, int count, Random& random)
{
    List<Vec2> places;
    // The whole list is shuffled and its start taken, so no entry is used twice. A list shorter
    // than count gives fewer places.
    for (const std::shared_ptr<TemplateResourcesData>& data : random.Shuffle(resDataList)) {
        if (int(places.size()) < count)
            places.push_back(data->GetPos());
    }
    return places;
}

List<Vec2> Utils::GetRandomPos(const List<std::shared_ptr<TemplateResourcesData>>& resDataList, int count, int seed)
{
    QuillDebug::Log(Format("GetRandomPos0000---------{0}", seed));
    // A generator of its own makes the places depend on the seed and the list alone, so both have
    // to be the same to get them again.
    Random random(seed);
    const List<Vec2> places = GetRandomPos(resDataList, count, random);
    QuillDebug::Log(Format("GetRandomPos1111---------{0}", random.Seed));
    return places;
}

Colour Utils::RandomWriteColor(const List<Colour>& baseColorList)
{
    // A reference to the shared list, so each colour drawn is gone for all callers until the list
    // is used up. baseColorList matters only at a refill and must not be empty then.
    List<Colour>& left = UIConstants::RandomColorList;
    if (left.empty()) {
        QuillDebug::Log("[笔迹颜色] 写字颜色已经用完，补充颜色");
        left = baseColorList;
    }
    // The upper bound can be drawn too, hence the -1.
    const int chosen = RandomNumber(0, int(left.size()) - 1);
    const Colour colour = left[chosen];
    left.erase(left.begin() + chosen);
    QuillDebug::Log(Format("[笔迹颜色] 随机的颜色为：{0}", PrintValue(colour)));
    return colour;
}

// ---- Recordings

static void Append(Bytes& bytes, uint32_t number, int size) // the lowest byte first
{
    // 0x1234 with size 2 is stored as 34 12; bytes above size are dropped.
    for (; size > 0; --size, number >>= 8)
        bytes.push_back(uint8_t(number));
}

Bytes Utils::ConvertClipToBytes(Ptr<AudioClip> audioClip)
{
    Bytes bytes;
    // Without the limits, a sample beyond full volume would wrap round to the opposite sign once
    // cut to two bytes. -1.0 becomes -32767, stored as 01 80. No clip gives no bytes.
    for (float sample : audioClip ? audioClip->Samples() : std::vector<float>())
        Append(bytes, uint32_t(int(std::clamp(sample * 32767, -32768.f, 32767.f))), 2);
    return bytes;
}

// Puts a header of 44 bytes before the samples. Nothing is resampled here, so the clip has to have
// been recorded at the rate below, or it plays at the wrong speed.
Bytes Utils::GetWavBytes(Ptr<AudioClip> audioClip)
{
    if (!audioClip)
        return {};
    constexpr uint32_t rate = 16000; // of all recordings
    // Bytes for one moment in all channels, two for each: mono has 2, which makes 32000 bytes a
    // second.
    const uint32_t frame = audioClip->Channels() * 2;
    const Bytes samples = ConvertClipToBytes(audioClip);
    Bytes file;
    const auto text = [&](std::string_view part) { file.insert(file.end(), part.begin(), part.end()); };
    text("RIFF");
    // The size leaves out the first 8 bytes of the file: 4 for "WAVE", 24 for the format part and
    // 8 for the head of the data make 36.
    Append(file, 36 + uint32_t(samples.size()), 4);
    text("WAVEfmt ");
    Append(file, 16, 4); // the length of what follows
    Append(file, 1, 2); // plain samples
    Append(file, audioClip->Channels(), 2);
    Append(file, rate, 4);
    Append(file, rate * frame, 4);
    Append(file, frame, 2);
    Append(file, 16, 2);
    text("data");
    Append(file, uint32_t(samples.size()), 4);
    file.insert(file.end(), samples.begin(), samples.end());
    return file;
}

Own<AudioClip> Utils::ConvertBytesToClip(ByteView rawData)
{
    // Expects bare 16-bit samples, lowest byte first; a WAV header would be turned into sound as
    // well. An odd last byte is dropped, so 5 bytes give 2 samples.
    std::vector<float> samples(rawData.size() / 2);
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = int16_t(rawData[2 * i] | rawData[2 * i + 1] << 8) / 32767.f;
    // The clip is mono at 44100, whatever the source was; the bytes themselves carry no rate.
    Own<AudioClip> clip = Make<AudioClip>("web", int(samples.size()), 1, 44100);
    clip->SetSamples(samples);
    return clip;
}

// ---- Texts

bool Utils::IsChinese(char16_t c) { return c >= 0x4E00 && c <= 0x9FA5; }

bool Utils::CheckIsChinese(std::string_view str)
{
    const std::u16string units = ToUnits(str);
    // One Chinese character is enough here, and an empty text has none. CheckAllIsChinese is true
    // for an empty text, as nothing in it fails.
    return std::any_of(units.begin(), units.end(), &IsChinese);
}
bool Utils::CheckAllIsChinese(std::string_view str)
{
    const std::u16string units = ToUnits(str);
    return std::all_of(units.begin(), units.end(), &IsChinese);
}

bool Utils::CheckIsPinYin(std::string_view str)
{
    static const Pattern other("[^A-Za-z0-9_]");
    // Letters, digits and underscores pass, but not digits alone: "ma3" is accepted, "33" is not.
    return !other.IsIn(str) && !IsNumberString(str);
}

bool Utils::IsEnglishString(std::string_view objString)
{
    static const Pattern english("^[a-zA-Z]+$");
    return english.IsIn(objString);
}
bool Utils::IsEnglishAndNumberString(std::string_view objString)
{
    static const Pattern english("^[a-zA-Z0-9]+$");
    return english.IsIn(objString);
}
bool Utils::IsNumberString(std::string_view objString)
{
    static const Pattern number("^[0-9]+$");
    return number.IsIn(objString);
}

std::string Utils::GetChineseStr(std::string_view content)
{
    std::u16string units = ToUnits(content);
    std::erase_if(units, [](char16_t c) { return !IsChinese(c); });
    return FromUnits(units);
}

// The decimal code of the last character, 20013 for "中". The word must not be empty, as the index
// would be -1.
std::string Utils::GetChineseSvgName(std::string_view word) { return ToText(int(UnitAt(word, Length(word) - 1))); }
std::string Utils::ReplacePoint(std::string_view option) { return Replace(option, ",", "，"); }

std::string Utils::GetMaxLenghtOption(const List<std::shared_ptr<OptionData>>& list)
{
    // Of several options with the greatest length, the first is returned. The entries are
    // dereferenced, so none may be null.
    const auto longest = std::max_element(
        list.begin(), list.end(), [](const auto& a, const auto& b) { return Length(a->Option) < Length(b->Option); });
    return longest == list.end() ? "" : (*longest)->Option;
}

// ---- Angles and distances

constexpr float degree = 3.1415927f / 180;

// The y difference is reversed, so the angle grows downwards where y points up: from (0, 0) to (1,
// -1) is 45.
float Utils::GetLineAngle(Vec3 start, Vec3 end) { return std::atan2(start.y - end.y, end.x - start.x) / degree; }

float Utils::angle_180(Vec2 form, Vec2 to)
{
    const float angle = std::abs(std::atan2(to.y - form.y, to.x - form.x)) / degree;
    // The sign follows the height: from (0, 0), the point (1, 1) gives 45 and (1, -1) gives -45.
    // At equal height the result is negated too, so a point straight to the left gives -180.
    return form.y >= to.y ? -angle : angle;
}

Vec2 Utils::DrawRound(const Node& transform, float angel, float lenth)
{
    // The angle is in degrees from the x axis, and the result is in the space of the node's
    // parent, like its local position.
    return transform.LocalPosition().XY() + Vec2 { std::cos(angel * degree), std::sin(angel * degree) } * lenth;
}

float Utils::PointToLine(Vec2 to, Vec2 from, Vec2 position)
{
    const Vec2 line = to - from, way = position - from;
    const float length = line.Length();
    // The cross product divided by the length gives the distance to the endless line, not to the
    // stretch between the points: for (0, 0) to (10, 0), the position (20, 3) is 3 away. When both
    // points coincide, it is the distance to that point.
    return length > 0 ? std::abs(line.x * way.y - line.y * way.x) / length : way.Length();
}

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

// ---- Numbers and times for reports

int64_t Utils::GenerateIntID() { return NewId(); }

constexpr int64_t kinds = 10000; // of each sort that a number can hold
int64_t Utils::CreateInstanceId(int64_t typeId, int64_t subTypeId, int64_t eventId)
{
    // Type 12, subtype 34 and event 5 give 500340012: four decimal digits for the type, four for
    // the subtype, the rest for the event. Type and subtype have to be from 0 to 9999, or they
    // spill into the next part and the getters return other numbers.
    return typeId + kinds * (subTypeId + kinds * eventId);
}
int Utils::GetTypeId(int64_t instanceId) { return int(instanceId % kinds); }
int Utils::GetSubTypeId(int64_t instanceId) { return int(instanceId / kinds % kinds); }
int Utils::GetEventId(int64_t instanceId) { return int(instanceId / kinds / kinds); }

int64_t Utils::GetMillionSeconds() { return Clock::UnixMilliseconds(); }

std::string Utils::ToGMTString(std::chrono::system_clock::time_point dt)
{
    return HttpDate(std::chrono::system_clock::to_time_t(dt));
}

std::string Utils::Hmacsha256(std::string_view key, std::string_view host, std::string& date)
{
    // Set before signing, because the signature covers it. The caller has to send exactly this
    // date, and the same host, with the request.
    date = ToGMTString(Clock::Now());
    const std::string line = Format("host: {0}\ndate: {1}\nGET /v2/ise HTTP/1.1", host, date);
    return ToBase64(HmacSha256(AsBytes(key), AsBytes(line)));
}

static Task<> Start(Action action, CancelToken token)
{
    // The action therefore does not run inside StartActionFunc, and the caller has its
    // CancelSource first. The token goes to the wait alone, so an action that has begun is not
    // stopped by it.
    co_await NextFrame(token);
    action();
}
CancelSource Utils::StartActionFunc(Action action)
{
    CancelSource source;
    Start(std::move(action), source.Token());
    return source;
}

}

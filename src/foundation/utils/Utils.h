#pragma once
#include "data/TemplateResources.h"
#include "engine/core/Bytes.h"
#include "engine/core/Task.h"
#include "engine/scene/Node.h"

namespace engine {
class AudioClip;
class Font;
class Image;
class Sprite;
class Texture;
}

// What everybody needs now and then.
namespace QuillbayTemplate {

class BaseUI;
class Random;
class SpineAniPlayCtrl;
struct DataSimple;
struct OptionData;
struct Vp;

namespace Utils {

// ---- Pictures and screens

Ptr<Font> EnlishShowFont(); // null, after a log line, when no template names one

Ptr<Sprite> LoadCourseSprite(const std::string& fileName); // packaged ones; null when missing
Ptr<Sprite> LoadCommonSprite(const std::string& fileName);
void ChangeCourseSprite(Ptr<Image> image, const std::string& fileName);
void ChangeCommonSprite(Ptr<Image> image, const std::string& fileName);
std::string GetReportSpritePath(const std::string& fileName); // as reports name them
std::string GetReportSoundPath(const std::string& fileName);
Bytes GetTexure2DByte(const Texture& texture); // as PNG
Bytes GetByteBySprite(const Sprite& sprite); // all of its texture

void SetTargetFrame(int frame);
void ResizeContent(Ptr<Node> obj); // sizes that follow from the content are right at once
std::string GetBGName(const DataSimple& data);
QuillbayConstant::SubQuestionType GetPanelType(const DataSimple& data); // by what question and answer consist of

struct LoadFormAssetData : Record {
    HAS_FIELDS
    int FormType = 0;
};
std::shared_ptr<LoadFormAssetData> GetFormAssetData(); // null when there is none

// The first children of a node, as many as needed: those that it has, then copies of the template. Others are hidden.
List<Ptr<Node>> ShowChildren(Node& parent, const Node& original, int countNeed);
template<class T>
List<Ptr<T>> AddChildrenInLayoutGroup(Ptr<Node> parent, Ptr<Node> original, int countNeed)
{
    List<Ptr<T>> items;
    for (const Ptr<Node>& child : ShowChildren(*parent, *original, countNeed))
        items.push_back(child->Get<T>());
    return items;
}

// ---- Figures and pictures that lessons describe

// Dresses the node. What it returns plays the animations; null for a picture.
Ptr<SpineAniPlayCtrl> CreateResObj(Ptr<BaseUI> baseUI, Ptr<Node> guideAvator, const TemplateResourcesData& data);

// One animation after the other; those with a path also move the node, looking along the way with the axis dir. The
// over action is not run when the screen has closed meanwhile.
void PlayAniAndPath(Ptr<SpineAniPlayCtrl> spineAniPlayCtrl, Ptr<Node> transform, SpineAniList aniDataList,
    float delayTime, Action overAction, Vec3 dir, Ptr<BaseUI> parentBaseUi);
// The same, with a time for each movement in place of the paths' own.
void PlayAniAndPath(Ptr<SpineAniPlayCtrl> spineAniPlayCtrl, Ptr<Node> transform, SpineAniList aniDataList,
    float delayTime, Action overAction, float duration, Ptr<BaseUI> parentBaseUi);
Task<> DoPlayAniAndPath(Ptr<SpineAniPlayCtrl> spineAniPlayCtrl, Ptr<Node> transform,
    std::shared_ptr<SpineAniData> spineAniData, Vec3 dir, float durationTime, Ptr<BaseUI> baseUi);
Task<> DoPlayLocalPath(Ptr<Node> transform, List<Vec3> nowPathList, float durationTime, Vec3 dir, Ptr<BaseUI> baseUi);
using QuillbayTemplate::GetPosByString;

// ---- Chance

int GetRandomSeed(); // for all who have to shuffle alike
// Where the first records stand once they are shuffled; fewer when there are not as many.
List<Vec2> GetRandomPos(const List<std::shared_ptr<TemplateResourcesData>>& resDataList, int count, int seed);
List<Vec2> GetRandomPos(const List<std::shared_ptr<TemplateResourcesData>>& resDataList, int count, Random& random);
Colour RandomWriteColor(const List<Colour>& baseColorList); // none comes again before all were there

// ---- Recordings, as 16-bit samples

Bytes ConvertClipToBytes(Ptr<AudioClip> audioClip); // nothing without a clip
Bytes GetWavBytes(Ptr<AudioClip> audioClip);
Own<AudioClip> ConvertBytesToClip(ByteView rawData);

// ---- Texts

bool IsChinese(char16_t c);
bool CheckIsChinese(std::string_view str); // any of it
bool CheckAllIsChinese(std::string_view str);
bool CheckIsPinYin(std::string_view str); // letters with or without tone numbers
bool IsEnglishString(std::string_view objString);
bool IsEnglishAndNumberString(std::string_view objString);
bool IsNumberString(std::string_view objString);
std::string GetChineseStr(std::string_view content); // only the Chinese of it
std::string GetChineseSvgName(std::string_view word); // the number of its last character; an empty word throws
std::string ReplacePoint(std::string_view option); // its commas are no separators then
std::string GetMaxLenghtOption(const List<std::shared_ptr<OptionData>>& list);

// ---- Angles in degrees, and distances

float GetLineAngle(Vec3 start, Vec3 end); // turns the line onto the x axis
float angle_180(Vec2 form, Vec2 to); // from the x axis to the line, -180 for one straight to the left
Vec2 DrawRound(const Node& transform, float angel, float lenth); // on a circle around the node
float PointToLine(Vec2 to, Vec2 from, Vec2 position);
List<Vp> GetVpList(const List<Vec3>& points);
List<Vec3> GetVector3List(const List<Vp>& points);
inline bool AreEqual(double value1, double value2) { return value1 == value2; }
inline bool GreaterThan(double value1, double value2) { return value1 > value2; }
inline bool GreaterOrEqualThan(double value1, double value2) { return value1 >= value2; }

// ---- Numbers and times for reports

int64_t GenerateIntID(); // positive, and nobody else's
int64_t CreateInstanceId(int64_t typeId, int64_t subTypeId, int64_t eventId);
int GetTypeId(int64_t instanceId);
int GetSubTypeId(int64_t instanceId);
int GetEventId(int64_t instanceId);
int64_t GetMillionSeconds(); // since 1970
std::string ToGMTString(std::chrono::system_clock::time_point dt);
// Signs the request line of the speech service on that host; the date goes along with it.
std::string Hmacsha256(std::string_view key, std::string_view host, std::string& date);
// In the next frame, unless it is cancelled before.
CancelSource StartActionFunc(Action action);

}

}

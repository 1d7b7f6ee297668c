#pragma once
#include "engine/core/Fields.h"
#include "foundation/Constants.h"

// What the screens of the fun activities and of the games are put together from.
namespace QuillbayTemplate {

// A point as lessons write it, "150&-20": hundredths joined by "&". Nothing gives (0, 0), and so does bad text, with a
// log line.
Vec2 GetPosByString(std::string_view text);

struct PathData : Record {
    HAS_FIELDS
    List<std::string> PathDataList; // steps, each from the point before
    float DurationTime = 0;
    bool IsLoop = false;

    List<Vec2> GetPathList(float x, float y) const; // without the start
};

// One animation of a figure, with its sound and its way.
struct SpineAniData : Record {
    HAS_FIELDS
    std::string AniName;
    std::string AniAudioName;
    int LoopTime = 1;
    Shared<QuillbayTemplate::PathData> PathData;
};
using SpineAniList = List<Shared<SpineAniData>>;
using SpineAniLists = Map<std::string, SpineAniList>; // most screens ask for the key "0"

// Animations without sounds; -1 times is over and over.
SpineAniList Animations(std::initializer_list<const char*> names, int times);

// What the figure ConnectID does meanwhile.
struct ConnectMainGuide : Record {
    HAS_FIELDS
    std::string ConnectID;
    SpineAniList AnimationList;
};

// A picture or a figure of a screen, and what it does when.
struct TemplateResourcesData : Record {
    HAS_FIELDS
    std::string ID;
    std::string UID;
    std::string ResourcePath;
    QuillbayConstant::SourceType SourceType = QuillbayConstant::SourceType::Image;
    QuillbayConstant::TemplateResType ResourcesType = QuillbayConstant::TemplateResType::Bg;
    int LayerNum = 0;
    std::string Position;
    SpineAniLists startAnimationList;
    SpineAniLists idleAnimationList;
    SpineAniLists rightAnswerAnimationList;
    SpineAniLists errorAnswerAnimationList;
    SpineAniLists endAnimationList;
    SpineAniLists overAnimationList;
    std::string FontPos;
    int FontSize = 0;
    Map<std::string, Shared<ConnectMainGuide>> SuccessGuideData;
    Map<std::string, Shared<ConnectMainGuide>> ErrorGuideData;
    int GroupID = 0;

    Vec2 GetPos() const { return GetPosByString(Position); }
    Vec2 GetFontPos() const { return GetPosByString(FontPos); }

    // An empty list when there is none of that key.
    SpineAniList GetStartAniListByKey(const std::string& key) const { return startAnimationList.ValueOr(key); }
    SpineAniList GetIdleAniListByKey(const std::string& key) const { return idleAnimationList.ValueOr(key); }
    SpineAniList GetRightAniListByKey(const std::string& key) const { return rightAnswerAnimationList.ValueOr(key); }
    SpineAniList GetErrorAniListByKey(const std::string& key) const { return errorAnswerAnimationList.ValueOr(key); }
    SpineAniList GetEndAniListByKey(const std::string& key) const { return endAnimationList.ValueOr(key); }
    SpineAniList GetOverAniListByKey(const std::string& key) const { return overAnimationList.ValueOr(key); }
};

// The first of this kind, or a later one; null where there are not as many.
Shared<TemplateResourcesData> FindResource(
    const List<Shared<TemplateResourcesData>>& all, QuillbayConstant::TemplateResType kind, size_t index = 0);

struct TemplateModeData : Record {
    HAS_FIELDS
    int ID = 0;
    std::string Description;
    List<int> ResourcesIdList;
    std::string PrefabName;
    float LimitedTime = 0;
    std::string StartTsAudio;
    std::string BgAudio;
};

}

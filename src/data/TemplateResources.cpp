/*
 * Holds the helpers with which screens are put together: positions and paths from lesson text,
 * lists of plain animations, and the search for a resource by kind. Paths build on GetPosByString,
 * so a step is written and scaled like a position.
 */
#include "data/TemplateResources.h"

#include "engine/core/Log.h"

namespace QuillbayTemplate {

FIELDS(PathData, Record, PathDataList, DurationTime, IsLoop)
FIELDS(SpineAniData, Record, AniName, AniAudioName, LoopTime, PathData)
FIELDS(ConnectMainGuide, Record, ConnectID, AnimationList)
FIELDS(TemplateResourcesData, Record, ID, UID, ResourcePath, SourceType, ResourcesType, LayerNum, Position,
    startAnimationList, idleAnimationList, rightAnswerAnimationList, errorAnswerAnimationList, endAnimationList,
    overAnimationList, FontPos, FontSize, SuccessGuideData, ErrorGuideData, GroupID)
FIELDS(TemplateModeData, Record, ID, Description, ResourcesIdList, PrefabName, LimitedTime, StartTsAudio, BgAudio)

Vec2 GetPosByString(std::string_view text)
{
    if (text.empty())
        return {};
    const std::vector<std::string> parts = Split(text, "&");
    Vec2 hundredths;
    // Parts after the second are ignored.
    if (parts.size() < 2 || !ParseValue(parts[0], hundredths.x) || !ParseValue(parts[1], hundredths.y)) {
        Log::Error(Format("\"{0}\" is no position", text));
        return {};
    }
    // "150&-20" becomes (1.5, -0.2).
    return hundredths / 100;
}

// The steps add up: from (0, 0), "100&0" and "0&50" give (1, 0) and (1, 0.5). An empty or bad step
// counts as (0, 0) and repeats the point before it.
List<Vec2> PathData::GetPathList(float x, float y) const
{
    List<Vec2> path;
    Vec2 point { x, y };
    for (const std::string& step : PathDataList)
        path.push_back(point += GetPosByString(step));
    return path;
}

SpineAniList Animations(std::initializer_list<const char*> names, int times)
{
    SpineAniList list;
    for (const char* name : names) {
        list.push_back(std::make_shared<SpineAniData>());
        list.back()->AniName = name;
        list.back()->LoopTime = times;
    }
    return list;
}

Shared<TemplateResourcesData> FindResource(
    const List<Shared<TemplateResourcesData>>& all, QuillbayConstant::TemplateResType kind, size_t index)
{
    for (const Shared<TemplateResourcesData>& resource : all) {
        // The index counts down only on resources of the right kind, because && stops before it on
        // others. Index 1 passes over the first match and returns the second.
        if (resource->ResourcesType == kind && !index--)
            return resource;
    }
    return nullptr;
}

}

#pragma once
#include "data/TemplateResources.h"
#include "engine/core/Task.h"
#include "engine/scene/Node.h"

// Figures and pictures that lessons describe.
namespace QuillbayTemplate {

class BaseUI;
class SpineAniPlayCtrl;

namespace Utils {

// Dresses the node. What it returns plays the animations; null for a picture.
Ptr<SpineAniPlayCtrl> CreateResObj(Ptr<BaseUI> baseUI, Ptr<Node> guideAvator, const TemplateResourcesData& data);

// One animation after the other; those with a path also move the node, looking along the way with the axis dir. The
// over action is not run when the screen has closed meanwhile.
void PlayAniAndPath(Ptr<SpineAniPlayCtrl> spineAniPlayCtrl, Ptr<Node> transform, SpineAniList aniDataList,
    float delayTime, Action overAction, Vec3 dir, Ptr<BaseUI> parentBaseUi);
// The same, with a time for each movement in place of the paths' own.
void PlayAniAndPath(Ptr<SpineAniPlayCtrl> spineAniPlayCtrl, Ptr<Node> transform, SpineAniList aniDataList,
    float delayTime, Action overAction, float duration, Ptr<BaseUI> parentBaseUi);
Task<> DoPlayAniAndPath(Ptr<SpineAniPlayCtrl> spineAniPlayCtrl, Ptr<Node> transform, Shared<SpineAniData> spineAniData,
    Vec3 dir, float durationTime, Ptr<BaseUI> baseUi);
Task<> DoPlayLocalPath(Ptr<Node> transform, List<Vec3> nowPathList, float durationTime, Vec3 dir, Ptr<BaseUI> baseUi);
using QuillbayTemplate::GetPosByString;

}

}

#include "screens/animation/AniAndPath.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"
#include "resources/SpineMaterialAsset.h"
#include "screens/animation/SpineAniPlayCtrl.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

template<class T>
static void Remove(Node& node)
{
    if (const Ptr<T> component = node.Get<T>())
        component->Destroy();
}

Ptr<SpineAniPlayCtrl> Utils::CreateResObj(Ptr<BaseUI> baseUI, Ptr<Node> guideAvator, const TemplateResourcesData& data)
{
    Node& node = *guideAvator;
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    Ptr<SpineAniPlayCtrl> player;
    if (data.SourceType == QuillbayConstant::SourceType::Image) {
        Remove<Figure>(node);
        const Ptr<Image> image = node.GetOrAdd<Image>();
        node.SetPivot({ 0.5f, 0.5f });
        image->SetSprite(resources->LoadSprite(baseUI, data.ResourcePath, image));
        image->SetNativeSize();
    } else if (data.SourceType == QuillbayConstant::SourceType::Spine) {
        Remove<Image>(node);
        Ptr<Figure> figure = node.Get<Figure>();
        if (!figure) {
            figure = node.Add<Figure>();
            if (const Ptr<Figure> material = SpineMaterial())
                figure->colour = material->colour;
        }
        player = node.GetOrAdd<SpineAniPlayCtrl>();
        figure->data = resources->LoadSpine(baseUI, data.ResourcePath, figure);
        if (!figure->data)
            Log::Error("there is no figure " + data.ResourcePath);
        figure->Clear();
        figure->FitNode();
    }
    node.SetScale(1);
    node.SetLocalPosition(data.GetPos());
    return player;
}

static Task<> PlayAll(Ptr<SpineAniPlayCtrl> player, Ptr<Node> transform, SpineAniList aniDataList, float delayTime,
    Action overAction, Vec3 dir, float duration, Ptr<BaseUI> parentBaseUi)
{
    if (!transform || aniDataList.empty()) {
        overAction();
        co_return;
    }
    const CancelToken ct = parentBaseUi->Ct();
    const auto isOver = [&] { return !transform || ct.IsCancelled(); };
    if (delayTime != 0)
        co_await Delay(std::chrono::milliseconds(int(delayTime * 1000)), ct);
    for (const Shared<SpineAniData>& ani : aniDataList) {
        if (isOver())
            co_return;
        if (ani->PathData) {
            Task<> way = Utils::DoPlayAniAndPath(player, transform, ani, dir, duration, parentBaseUi);
            const CancelToken play = player ? player->Ct() : CancelToken();
            co_await way;
            if (play.IsCancelled()) // another animation has begun: the rest of the way leaves it alone
                player = nullptr;
        } else if (player && !ani->AniName.empty()) {
            co_await player->PlayOneAni(ani);
        }
    }
    if (!isOver())
        overAction();
}

void Utils::PlayAniAndPath(Ptr<SpineAniPlayCtrl> player, Ptr<Node> transform, SpineAniList aniDataList, float delayTime,
    Action overAction, Vec3 dir, Ptr<BaseUI> parentBaseUi)
{
    PlayAll(player, transform, std::move(aniDataList), delayTime, std::move(overAction), dir, 0, parentBaseUi);
}
void Utils::PlayAniAndPath(Ptr<SpineAniPlayCtrl> player, Ptr<Node> transform, SpineAniList aniDataList, float delayTime,
    Action overAction, float duration, Ptr<BaseUI> parentBaseUi)
{
    PlayAll(player, transform, std::move(aniDataList), delayTime, std::move(overAction), {}, duration, parentBaseUi);
}

Task<> Utils::DoPlayAniAndPath(Ptr<SpineAniPlayCtrl> player, Ptr<Node> transform, Shared<SpineAniData> data, Vec3 dir,
    float durationTime, Ptr<BaseUI> baseUi)
{
    if (player && !data->AniName.empty()) {
        QuillDebug::Log("播放动画");
        player->PlayOneAni(data);
    }
    const Vec3 from = transform->LocalPosition();
    List<Vec3> points;
    for (const Vec2 point : data->PathData->GetPathList(from.x, from.y))
        points.emplace_back(point, from.z);
    Tween::KillAll(*transform);
    if (durationTime == 0)
        durationTime = data->PathData->DurationTime;
    co_await DoPlayLocalPath(transform, points, durationTime, dir, baseUi);
}

Task<> Utils::DoPlayLocalPath(
    Ptr<Node> transform, List<Vec3> nowPathList, float durationTime, Vec3 dir, Ptr<BaseUI> baseUi)
{
    co_await MoveAlong(transform, nowPathList, Seconds(durationTime), dir.x)->End(baseUi->Ct());
}

}

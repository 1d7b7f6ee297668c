#include "questions/fun/FunScene.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunSingleFishingItemCtrl.h"
#include "questions/fun/QwItemBase.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(FunScene, Component, BgLayer, MidLayer, UpLayer, GuideImage, ItemParent, Item)

bool IsInSight(const Node& node, float margin)
{
    const Vec3 middle = node.FromLocal(node.LocalRect().Centre());
    const Vec2 most = Screen::CanvasSize() / 2;
    return node.IsVisible() && std::abs(middle.x) < most.x - margin && std::abs(middle.y) < most.y - margin;
}

void FunScene::Build(Ptr<BaseUI> screen, const FunLogicBase& logic)
{
    for (const Ptr<FunGuideBase>& old : std::exchange(Decorations, {}))
        old->GetNode().Destroy();
    const Ptr<Node> layers[] { BgLayer, MidLayer, UpLayer };
    for (int i = 0; i < 3; ++i) {
        for (const FunLogicBase::Resource& resource : logic.GetDecorationDataList()) {
            if (resource->LayerNum != i)
                continue;
            Decorations.push_back(layers[i]->AddChild(resource->ResourcePath)->Add<FunGuideBase>());
            Decorations.back()->front = 1;
            Decorations.back()->goesAsPicture = true;
            Decorations.back()->Init(resource, screen);
        }
    }
    BuildGuides(screen, logic);
}

void FunScene::BuildGuides(Ptr<BaseUI> screen, const FunLogicBase& logic)
{
    const List<FunLogicBase::Resource> characters = logic.GetMainBodyListData();
    if (!guides)
        guides = GuideImage->GetNode().Parent();
    for (const Ptr<FunGuideBase>& old : GuideCtrlList)
        old->GetNode().SetParent(guides.Get());
    GuideCtrlList
        = Utils::AddChildrenInLayoutGroup<FunGuideBase>(guides, &GuideImage->GetNode(), int(characters.size()));
    for (size_t i = 0; i < characters.size(); ++i)
        GuideCtrlList[i]->Init(characters[i], screen);
    guides->MoveToFront();
}

void FunScene::ShowItems(
    Ptr<BaseUI> screen, const FunLogicBase& logic, const List<Shared<OptionData>>& options, size_t count)
{
    const List<FunLogicBase::Resource> carriers = logic.GetCarrierDataList(), points = logic.GetPointDataList();
    if (carriers.size() < count)
        Log::Error(Format("an activity has carriers for {0} of {1} things", carriers.size(), count));
    count = std::min(count, carriers.size());
    ItemList = Utils::AddChildrenInLayoutGroup<QwItemBase>(ItemParent, &Item->GetNode(), int(count));
    for (size_t i = 0; i < count; ++i) {
        ItemList[i]->GetNode().SetName(ToText(i));
        ItemList[i]->Index = int(i);
        ItemList[i]->Init(carriers[i], i < options.size() ? options[i] : nullptr, screen);
        if (i < points.size())
            ItemList[i]->GetNode().SetLocalPosition(points[i]->GetPos());
    }
}

Ptr<FunGuideBase> FunScene::Guide(size_t index) const
{
    return index < GuideCtrlList.size() ? GuideCtrlList[index] : nullptr;
}

Task<> FunScene::PlayConnectMainBodyAni(Map<std::string, Shared<ConnectMainGuide>> connections)
{
    const int choice = ++choices;
    for (const auto& [key, connection] : connections) {
        const auto guide = std::ranges::find_if(GuideCtrlList,
            [&](const Ptr<FunGuideBase>& one) { return connection && one->ResData->ID == connection->ConnectID; });
        if (guide != GuideCtrlList.end())
            co_await (*guide)->PlayAniList(connection->AnimationList);
        if (choice != choices)
            co_return;
    }
}

// ---- Fish

void FunScene::PlayFishSwimming()
{
    for (const Ptr<QwItemBase>& fish : ItemList)
        fish.As<FunSingleFishingItemCtrl>()->Swim(Seconds(RandomFraction()), fish->GetNode().LocalPosition());
}

Task<> FunScene::CloseOptionAni()
{
    for (const Ptr<QwItemBase>& fish : ItemList)
        ScaleTo(&fish->GetNode(), 0, 0.2s)->SetEase(&Eases::InOutCubic);
    co_await Delay(300ms, ItemList.empty() ? CancelToken() : ItemList[0]->BaseUI->Ct());
}

// ---- Decorations

Task<> FunScene::PlayOtherStartAni()
{
    std::vector<Task<>> plays;
    for (const Ptr<FunGuideBase>& one : Decorations)
        plays.push_back(one->PlayMoveInAni());
    return All(std::move(plays));
}

Task<> FunScene::PlayOtherCloseAni()
{
    std::vector<Task<>> plays;
    for (const Ptr<FunGuideBase>& one : Decorations)
        plays.push_back(one->PlayEndAni());
    return All(std::move(plays));
}

}

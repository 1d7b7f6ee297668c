#include "questions/matching/ClassificationUI.h"

#include "data/ClassificationData.h"
#include "launch/QuillDebug.h"
#include "questions/matching/ClassificationLogic.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/Twins.h"
#include "screens/Random.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

#include <map>

namespace QuillbayTemplate {

FIELDS(ClassificationEmptyContainer, Component, TextTitle, EmptyParent, EmptyItem, MaxNum)
FIELDS(ClassificationUI, DragUI)
ALSO_NAMED(ClassificationUI, ClassInClassificationUI, EvaClassificationUI)

// ---- A group

void ClassificationEmptyContainer::Init(const List<Shared<ClassificationOptionData>>& data)
{
    GoalId = data[0]->GoalId;
    TextTitle->SetText(data[0]->OptionTitle);
    members = data.size();
    EmptyItemList = Utils::ShowChildren(*EmptyParent, *EmptyItem, std::max(MaxNum, int(members)));
}

// In one line, and large enough to be read; a whole sentence takes several.
float ClassificationEmptyContainer::TitleWidth() const
{
    constexpr float readable = 64, least = 240, most = 440;
    const float scale = readable / float(TextTitle->FontSize());
    return std::clamp(TextTitle->WidthOf(TextTitle->GetText()) * scale, least, most);
}

void ClassificationEmptyContainer::SetTitleWidth(float width)
{
    Node &title = TextTitle->GetNode(), &places = *EmptyParent;
    const float more = width - title.Width();
    title.SetWidth(width);
    places.SetAnchoredPosition(places.AnchoredPosition() + Vec3 { more / 2, 0, 0 });
    places.SetWidth(places.Width() - more);
}

size_t ClassificationEmptyContainer::Count() const { return EmptyParent->AllBelow<DragItem>().size(); }
bool ClassificationEmptyContainer::IsFull() const { return Count() >= members; }
bool ClassificationEmptyContainer::IsContainerFull() const { return Count() >= EmptyItemList.size(); }

Ptr<Node> ClassificationEmptyContainer::PlaceFor(const Ptr<DragItem>& item) const
{
    for (const Ptr<Node>& place : EmptyItemList) {
        if (const Ptr<DragItem> there = place->GetBelow<DragItem>(); !there || there == item)
            return place;
    }
    QuillDebug::LogError("ClassificationEmptyContainer AddItem p is null");
    return nullptr;
}

void ClassificationEmptyContainer::RemoveItem(Ptr<DragItem> item)
{
    GetNode().GetAbove<ClassificationUI>()->BackToStartPool(item);
}

void ClassificationEmptyContainer::ResetItemPos(Ptr<DragItem> item)
{
    if (const Ptr<Node> place = PlaceFor(item))
        FlyInto(item->GetNode(), place);
}

// ---- The question

void ClassificationUI::Deal(const char* occasion)
{
    const auto& data = dynamic_cast<const DataClassification&>(*SimpleData);
    const List<Shared<OptionData>> shuffled = Random(randomSeed).Shuffle(data.GetOptionList());
    for (const Shared<OptionData>& option : shuffled)
        QuillDebug::Log(Format("ClassificationUI  {0}  字={1}", occasion, option->Option));
    DragUI::Deal(shuffled);
    std::map<int, List<Shared<ClassificationOptionData>>> groups;
    for (const Shared<ClassificationOptionData>& option : data.OptionDataList)
        groups[option->GoalId].push_back(option);
    ShowPlaces(groups.size());
    size_t next = 0;
    for (const auto& [goal, options] : groups) {
        const Ptr<Node> place = places[next++];
        place->Get<ClassificationEmptyContainer>()->Init(options);
        for (const Ptr<DragItem>& item : ItemList) {
            if (options.Contains(item->OptionData))
                item->goal = place;
        }
    }
    float title = 0;
    for (const Ptr<Node>& place : places)
        title = std::max(title, place->Get<ClassificationEmptyContainer>()->TitleWidth());
    for (const Ptr<Node>& place : places)
        place->Get<ClassificationEmptyContainer>()->SetTitleWidth(title);
}

bool ClassificationUI::Take(Ptr<DragItem> item)
{
    if (item->isPlaced)
        QuillDebug::Log("不能再拖拽了 __ ");
    return DragUI::Take(item);
}

void ClassificationUI::OnDrop(Ptr<DragItem> item, Ptr<Node> place)
{
    ChangeParts(ItemList, item, place);
    const Ptr<ClassificationEmptyContainer> group = place ? place->Get<ClassificationEmptyContainer>() : nullptr;
    const auto thing = item->OptionData.As<ClassificationOptionData>();
    const bool isRight = SimpleLogic.As<ClassificationLogic>()->Drop(*thing, group ? group->GoalId : -1);
    item->DragNumRecord(isRight);
    if (isRight) {
        Settle(item, group->PlaceFor(item));
    } else {
        PlayErrorSound();
        SendHome(item, true);
    }
}

void ClassificationUI::RefreshOption(int seed)
{
    randomSeed = seed;
    Deal("刷新随机结果");
}

void ClassificationUI::BackToStartPool(Ptr<DragItem> item)
{
    item->isPlaced = false;
    SendHome(item, false);
}

void ClassificationUI::SetReportData()
{
    QuillDebug::Log("统计数据");
    ClassificationLogic& logic = *SimpleLogic.As<ClassificationLogic>();
    logic.OperationDataDic.Clear();
    logic.rightRate = 0;
    for (const Ptr<DragItem>& item : ItemList) {
        logic.OperationDataDic[item->Index] = item->DragNum;
        logic.rightRate += float(item->IsFirstRight) / float(ItemList.size());
    }
}

// The question may bring its own, if they are there. The stars don't wait for the last one.
Task<> ClassificationUI::PlaySuccessSound()
{
    const std::string own = SimpleData.As<DataClassification>()->SuccessAudio;
    SoundManager::Instance().HasCourseSound(own) ? PlayUISound(own) : DragUI::PlaySuccessSound();
    co_return;
}
Task<> ClassificationUI::PlayErrorSound()
{
    const std::string own = SimpleData.As<DataClassification>()->ErrorAudio;
    return SoundManager::Instance().HasCourseSound(own) ? PlayUISound(own) : DragUI::PlayErrorSound();
}

}

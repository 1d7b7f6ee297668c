#include "questions/matching/ClassificationUI.h"

#include "data/ClassificationData.h"
#include "questions/matching/ClassificationLogic.h"
#include "questions/matching/DragItem.h"
#include "screens/Random.h"
#include "screens/elements/Children.h"

#include <map>

namespace QuillbayTemplate {

FIELDS(ClassificationEmptyContainer, Component, TextTitle, EmptyParent, EmptyItem, MaxNum)
FIELDS(ClassificationUI, DragUI)
ALSO_NAMED(ClassificationUI, ClassInClassificationUI, EvaClassificationUI)

void ClassificationEmptyContainer::Init(const List<Shared<ClassificationOptionData>>& data)
{
    GoalId = data[0]->GoalId;
    TextTitle->SetText(data[0]->OptionTitle);
    EmptyItemList = Utils::ShowChildren(*EmptyParent, *EmptyItem, std::max(MaxNum, int(data.size())));
    _addCount = 0;
}

void ClassificationUI::Build()
{
    const auto& data = dynamic_cast<const DataClassification&>(*SimpleData);
    DragUI::Deal(Random(randomSeed).Shuffle(data.GetOptionList()));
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
}

void ClassificationUI::OnDrop(Ptr<DragItem> item, Ptr<Node> place)
{
    if (SimpleLogic.As<ClassificationLogic>()->Count(place == item->goal)) {
        Settle(item, place->Get<ClassificationEmptyContainer>()->NextPlace());
    } else {
        PlayErrorSound();
        SendHome(item, true);
    }
}

// The question brings its own. The stars don't wait for the last one.
Task<> ClassificationUI::PlaySuccessSound()
{
    PlayUISound(SimpleData.As<DataClassification>()->SuccessAudio);
    co_return;
}
Task<> ClassificationUI::PlayErrorSound() { return PlayUISound(SimpleData.As<DataClassification>()->ErrorAudio); }

}

#pragma once
#include "questions/matching/DragUI.h"

namespace QuillbayTemplate {

struct ClassificationOptionData;

// A group: its name, and a place for each thing that belongs to it.
class ClassificationEmptyContainer final : public Component {
    HAS_FIELDS
public:
    Ptr<Text> TextTitle;
    Ptr<Node> EmptyParent, EmptyItem; // holds the places; the original of one
    int MaxNum = 3; // places, unless more are needed

    int GoalId = 0; // the group's number

    void Init(const List<Shared<ClassificationOptionData>>& data);
    Ptr<Node> NextPlace() { return EmptyItemList[_addCount++]; }

private:
    List<Ptr<Node>> EmptyItemList;
    size_t _addCount = 0;
};

// Things are sorted into groups.
class ClassificationUI : public DragUI {
    HAS_FIELDS
public:
    Task<> PlaySuccessSound() override;
    Task<> PlayErrorSound() override;
    void OnDrop(Ptr<DragItem> item, Ptr<Node> place) override;

protected:
    void Build() override;
};

}

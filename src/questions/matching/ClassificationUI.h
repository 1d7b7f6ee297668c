#pragma once
#include "questions/matching/DragUI.h"

namespace QuillbayTemplate {

struct ClassificationOptionData;

// For items of a list that take over a record.
class BaseItemData : public Component {
public:
    virtual void InitData(int index, Shared<Record> data) = 0;
};

// A group: its name, and a place for each thing that belongs to it.
class ClassificationEmptyContainer final : public Component {
    HAS_FIELDS
public:
    Ptr<Text> TextTitle;
    Ptr<Node> EmptyParent, EmptyItem; // holds the places; the original of one
    int MaxNum = 3; // places, unless more are needed

    int GoalId = 0; // the group's number

    void Init(const List<Shared<ClassificationOptionData>>& data);
    float TitleWidth() const; // what the name of the group wants
    void SetTitleWidth(float width); // the places have the rest
    bool IsFull() const; // all that belongs here is here
    bool IsContainerFull() const; // no place is left
    Ptr<Node> PlaceFor(const Ptr<DragItem>& item) const; // the first where no other card lies
    void RemoveItem(Ptr<DragItem> item);
    void ResetItemPos(Ptr<DragItem> item); // to the first place that is free

private:
    size_t Count() const;

    List<Ptr<Node>> EmptyItemList;
    size_t members = 0;
};

// Things are sorted into groups.
class ClassificationUI : public DragUI {
    HAS_FIELDS
public:
    Task<> PlaySuccessSound() override;
    Task<> PlayErrorSound() override;
    bool Take(Ptr<DragItem> item) override;
    void OnDrop(Ptr<DragItem> item, Ptr<Node> place) override;

    void RefreshOption(int seed); // deals the things anew
    void BackToStartPool(Ptr<DragItem> item);
    void SetReportData(); // tells the logic how often each was dropped

protected:
    void Build() override { Deal("初始随机结果"); }

private:
    void Deal(const char* occasion); // for the log
};

}

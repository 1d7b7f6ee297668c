#pragma once
#include "questions/matching/DragUI.h"

namespace QuillbayTemplate {

// A place for a picture, with its number.
class PicSortDownItem final : public Component {
    HAS_FIELDS
public:
    Ptr<Image> Bg;
    Ptr<Text> ShowSortNum;

    void SetSortActive(bool active); // it waits for its picture
};

// Pictures are put into their order.
class PicSortUI : public DragUI {
    HAS_FIELDS
public:
    Ptr<Node> PlaceAt(const DragItem& item, Vec2 pixel) const override; // the one that it lies on by half
    void OnDrop(Ptr<DragItem> item, Ptr<Node> place) override;

protected:
    void Build() override;
    Vec2 GuideEnd() const override;
};

}

#pragma once
#include "engine/ui/Pointer.h"
#include "questions/matching/MatchCard.h"

namespace QuillbayTemplate {

class DragUI;

// A card that the pupil drags to its place.
class DragItem final : public MatchCard, public TakesDrags {
    HAS_FIELDS
public:
    Ptr<Node> home; // where it lies at first, and after each mistake
    Ptr<Node> goal; // where it belongs
    bool isPlaced = false; // the card lies where it belongs
    bool isReturning = false; // after a mistake
    int DragNum = 0; // drops
    bool IsFirstRight = false; // the first one was right

    void Init(Shared<QuillbayTemplate::OptionData> optionData, int index) override;
    float Slip(Vec2 from) const override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    void DragNumRecord(bool isRight);
    bool IsHeld() const { return grip.IsHeld(); }
    void LetGo() { grip.LetGo(); }

private:
    Ptr<DragUI> Board() const;

    Grip grip;
};

}

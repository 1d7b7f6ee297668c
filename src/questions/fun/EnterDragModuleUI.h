#pragma once
#include "engine/ui/Pointer.h"
#include "questions/fun/EnterUI.h"

namespace QuillbayTemplate {

class EnterDragModuleUI;

// A thing that belongs to one of the characters.
class EnterDragItemCtrl final : public EnterItemCtrl, public TakesDrags {
    HAS_FIELDS
public:
    Ptr<FunGuideBase> Target; // whose it is
    Vec3 InitPos; // where it lies at first, and whenever it is let go
    bool isGiven = false;

    Vec3 TargetPlace() const; // on the canvas: the middle of its owner
    void Reset() override;
    bool CheckIsHitOver() const override { return isGiven; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

private:
    Ptr<EnterDragModuleUI> Board() const;

    Grip grip;
};

// Things are dragged to the characters whose they are, and each makes its owner glad.
class EnterDragModuleUI : public EnterUI {
    HAS_FIELDS
public:
    Ptr<EnterDragItemCtrl> NowMoveingItemCtrl; // one at a time

    Task<> PlayStartAudio() override;
    bool ItemMoveing(Ptr<EnterDragItemCtrl> item); // may it be taken now?
    void ItemMoveOver(); // it was let go
    Task<> ItemSuccess(Ptr<EnterDragItemCtrl> item); // it has come to its owner

protected:
    void Build() override;
    bool IsDone() const override;
    Task<> BeforeStars() override;
    bool IsHintedFirst(const EnterItemCtrl& item) const override;
    Ptr<FunGuideBase> Hand() const override;
    Task<> ShowHint(Ptr<FunGuideBase> hand, Item item) override;

private:
    void ItemHit(Ptr<QwItemBase> item);
    int Given(const Ptr<FunGuideBase>& guide) const; // how many things the guide has got
    static int Wanted(const Ptr<FunGuideBase>& guide); // how many things the guide is to get

    List<Ptr<FunGuideBase>> given; // whose each thing was that was given so far
};

}

#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// The rope of a claw machine: its node reaches down to the claw, beside which it hangs.
class LuffsArm final : public Component {
    HAS_FIELDS
public:
    Ptr<Node> target;

    void AfterFrame() override { GetNode().SetHeight(-target->LocalPosition().y); }
};

// A claw machine. Each catch fetches a doll, and no catch fails. Heights and speeds are in world units.
class CatchDollMgr : public Component {
    HAS_FIELDS
public:
    Ptr<Button> catchDollButton;
    Ptr<Button> goOnButton; // in its place once the machine is empty
    Ptr<Node> HorMovingHook; // the carriage
    Ptr<Node> VerMovingHook; // the claw below it
    Ptr<Node> hookTargetParent; // what hangs in the claw
    Ptr<Node> boxesRoot, boxItem; // holds the dolls; the original of one
    Ptr<Node> giftBoxRoot;
    float HorMovingHookDefaultHeight = 3; // of the carriage
    float boxTargetPosYGap = 1.2f; // from the claw, when it catches, down to the doll's place

    void Init(const List<Vec2>& places); // full of dolls
    Task<> Pressed(Ptr<BaseUI> screen); // until the button is
    Ptr<Button> Ready() const; // the button, while it can be pressed
    Task<> Catch(Ptr<BaseUI> screen); // one that nobody knows before, while there are any
    void OpenGiftBox();

    void WhenCreated() override;

private:
    List<Ptr<Node>> dolls; // in the order in which they are fetched, the last one first
    bool wasPressed = false;
};

}

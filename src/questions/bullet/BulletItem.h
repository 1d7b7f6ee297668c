#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Pointer.h"

namespace engine {
class Image;
class Sprite;
class Text;
}

namespace QuillbayTemplate {

using namespace engine;

class GameBulletUI;

// A word that can be dragged into the launcher. It lies in a place of its own, the node above it.
class BulletItem final : public Component, public TakesDrags, public TakesClicks {
    HAS_FIELDS
public:
    Ptr<Text> WordUI;
    Ptr<Image> ball;
    Ptr<Sprite> heldSprite; // of the ball in the hand
    std::string Word;

    void BulletMoveIn(std::string word); // lies there soon; nothing does without a word
    void BulletMoveOut();
    bool CanBeTaken() const { return canDragitem; }

    void WhenCreated() override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent&) override;

private:
    Ptr<GameBulletUI> BulletUi() const;
    Task<> Drop();
    void GoHome();

    Ptr<Node> home;
    bool canDragitem = false;
    Grip grip;
};

}

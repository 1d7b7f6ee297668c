#pragma once
#include "engine/ui/Pointer.h"
#include "questions/tiles/TileBoard.h"
#include "screens/stack/ItemBase.h"

namespace engine {
class Image;
class Sprite;
class Text;
}

namespace QuillbayTemplate {

class AnimatedButton;
class GameController;

// What all tiles of a kind look like.
struct TileLook {
    Ptr<Sprite> picture, background; // either may be missing
    Colour colour { 1, 1, 1, 1 };
    std::string words;
};

// A tile of match three. It follows the finger towards its neighbours, and changes places with the one at which it is
// let go.
class Item final : public ItemBase, public TakesDrags, public TakesClicks {
    HAS_FIELDS
public:
    Ptr<AnimatedButton> AniBtn; // all that is seen of it
    Ptr<Image> currentImg, BgImage;
    Ptr<Node> Held; // a frame, while the finger has it
    Ptr<Text> ShowMsg, ShowWord; // below a picture, or in its place

    TileBoard::Cell cell;

    void Show(const TileLook& look);
    void Appear();
    Task<> Exit();
    void PutBack(); // out of the pupil's hand, if it is there

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    Ptr<GameController> Board() const;
    Vec2 Way(const PointerEvent& event) const; // of the finger, on the board
    static TileBoard::Cell Direction(Vec2 way); // to which neighbour it leads
    void LetGo();

    bool isHeld = false;
};

}

#pragma once
#include "data/GameData.h"
#include "engine/ui/Pointer.h"
#include "questions/games/GameFigure.h"

namespace QuillbayTemplate {

class CardFace;
class PreviewFlashCardIntensifyUI;

struct StrengthenItemData {
    Shared<DataGameQuestion> Data; // the card that it is one half of
    bool IsImage = false; // it shows the picture, else the word
};

// A word or its picture, to be dragged to the other of the two.
class StrengthenItemCtrl final : public GameFigure, public TakesClicks, public TakesDrags {
    HAS_FIELDS
public:
    Ptr<CardFace> Face;
    Ptr<AlphaGroup> CanvasGroup; // while it is interactable, the card can be taken

    Shared<DataGameQuestion> Data; // none once it is paired

    using GameFigure::InitUI;
    void InitUI(StrengthenItemData data, Ptr<Node> holeTransform, Ptr<PreviewFlashCardIntensifyUI> parentUi);
    void OnPointerClick(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    void backToOwnPos();
    Task<> PlayCloseAni(); // then it is gone
    Task<> PlayShakeAni();

private:
    Ptr<PreviewFlashCardIntensifyUI> ParentUI;
    Ptr<Node> HoleTransform;
    Grip grip;
};

}

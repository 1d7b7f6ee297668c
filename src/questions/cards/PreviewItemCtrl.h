#pragma once
#include "data/GameData.h"
#include "questions/games/GameFigure.h"

namespace engine {
class Button;
}

namespace QuillbayTemplate {

class CardFace;
class PreviewFlashCardUI;

// A card on the table, to be chosen. One that was read leaves its place empty.
class PreviewItemCtrl final : public GameFigure {
    HAS_FIELDS
public:
    Ptr<Button> ThisBtn;
    Ptr<CardFace> Face;
    Ptr<AlphaGroup> CanvasGroup;
    Shared<DataGameQuestion> Data;

    using GameFigure::Init;
    void Init(Shared<DataGameQuestion> data, Shared<TemplateResourcesData> resData, Ptr<PreviewFlashCardUI> parentUi);
};

}

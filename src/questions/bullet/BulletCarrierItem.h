#pragma once
#include "data/DataSimple.h"
#include "questions/games/GameFigure.h"

namespace QuillbayTemplate {

class WordIconItem;

// A figure of the bullet game, which goes on idling after whatever it does. A carrier brings a word to shoot at.
class BulletCarrierItem final : public GameFigure {
    HAS_FIELDS
public:
    Ptr<WordIconItem> WordIcon;
    Shared<OptionData> curData;

    void Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    void SetItemUi(Shared<OptionData> data, bool isIcon); // where it comes from, with this word or its picture
    Task<> PlayRightAni() override;
    Task<> PlayErrorAni() override;

private:
    void Stand();
};

}

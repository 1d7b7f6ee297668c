#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

class BaseUI;
struct OptionData;

// What a figure of a game carries: a word, or its picture.
class WordIconItem final : public Component {
    HAS_FIELDS
public:
    Ptr<Text> Word;
    Ptr<Image> Icon;
    Ptr<Sprite> mask; // of the picture, if it has one

    void SetImgAndText(Ptr<BaseUI> baseUi, const OptionData& data, bool isIcon); // the word where no picture is found
    void HideItem();

private:
    Task<> ShowIcon(Ptr<Sprite> picture);

    Own<Sprite> cut;
};

}

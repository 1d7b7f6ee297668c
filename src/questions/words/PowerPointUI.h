#pragma once
#include "lesson/QSimpleBaseUI.h"

namespace engine {
class AlphaGroup;
}

namespace QuillbayTemplate {

// A character in three steps, to which the pupil goes on: a picture; the character, a word and a sentence with it; and
// another picture.
class PowerPointUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> Picture; // the paper of both pictures, which makes room for the words
    Ptr<AlphaGroup> FirstLayer, SecondLayer, WordLayer;
    Ptr<Text> ShowCharText, ShowWordText, ShowSentenceText;
    Ptr<Image> FirstImage, SecondImage;
    Ptr<Button> Next;

protected:
    void Build() override;

private:
    void BtnNextLayer();
    Task<> LayerChangeAlpha(int index);

    int BtnClickNum = 0;
};

}

#pragma once
#include "questions/fun/QFunSecondBaseUI.h"

namespace engine {
class ScrollView;
}

namespace QuillbayTemplate {

// A song, verse by verse: its words can be read while it is heard, and those who sing it can be tapped.
class FunSingPanel : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<Text> TextSing;
    Ptr<ScrollView> ScrollContent; // the words in it
    Ptr<Image> TextBg; // what they stand on

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { co_return; }
    Task<> PlayStemAudio() override { co_return; }

protected:
    void Build() override;

private:
    void SetTextBg();
};

}

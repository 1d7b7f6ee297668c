#pragma once
#include "lesson/QSimpleBaseUI.h"
#include "screens/stack/ItemBase.h"

namespace QuillbayTemplate {

class SoundSign;
class TextFlashMgr;

// A word on its card.
class LeadItemCtrl : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> Card; // what moves; its node is the place where it goes
    Ptr<QuillbayTemplate::TextFlashMgr> TextFlashMgr;

    Shared<QuillbayTemplate::OptionData> OptionData;

    void Init(Shared<QuillbayTemplate::OptionData> optionData, const std::string& currentText);
};

// A key word, and the words that it is a part of. It comes first, large; the others join it, all go to their places,
// and one after the other is read. There is nothing to answer.
class LeadWordUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<SoundSign> Sound; // moves while something is heard
    Ptr<Node> ItemLayer, Item; // holds the words; the original of one

    LeadWordUI() { SetUseProgress(false); }
    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { return PlayAudio(SimpleData->IntroduceSound); }
    Task<> PlayAudio(std::string source) override;

protected:
    void Build() override;

private:
    void PlaceAtStart();
    Task<> PlayLeadAni();
    Task<> PlayMoveInAni();

    List<Ptr<LeadItemCtrl>> ItemList;
    float startScale = 1; // many words, or long ones, are smaller at first
};

}

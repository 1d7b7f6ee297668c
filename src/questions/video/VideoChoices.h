#pragma once
#include "lesson/OptionCard.h"
#include "questions/video/VideoPanel.h"

namespace QuillbayTemplate {

// A place in the film that is to be tapped.
class NewVideoUIHint : public VideoPanel {
    HAS_FIELDS
public:
    Ptr<Button> HintColliderBtn; // the place; there while the question is
    Ptr<Image> CorrectImage; // shows that it is the right one

    void WhenDisabled() override;

protected:
    void Build() override;

private:
    Task<> WaitOver();
    void OnTap();
    void ShowCorrect(bool isShown);
};

// An option, covered while there is time to read.
class NewVideoSingleItemCtrl : public OptionCard {
    HAS_FIELDS
public:
    Ptr<Node> MaskImage; // the cover
    Ptr<Node> ErrorImage; // the edge of a wrong one

    void Show(bool isPicture, Seconds waitTime); // as it begins
    void SetSelect(); // whether it is right

private:
    Task<> WaitMaskHide(Seconds waitTime);
};

// One choice among pictures or words.
class NewVideoSingleSelectUI : public VideoPanel {
    HAS_FIELDS
public:
    Ptr<Node> Parent, Item; // holds the options; the original of one

protected:
    void Build() override;

private:
    Task<> WaitOver();
    void CheckResult(Ptr<OptionCard> card);
    void SetAllSelect();

    List<Ptr<NewVideoSingleItemCtrl>> ItemList;
};

}

/*
 * Two kinds of questions over a film: a place to tap, and a choice among options. Each Build
 * starts a WaitOver that runs beside the pupil's input, and both ways end in ShowStars, which
 * takes effect only the first time. An answer goes through SimpleLogic to be counted and reported;
 * when the time runs out, the solution is shown without one.
 */
#include "questions/video/VideoChoices.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "lesson/SimpleBaseLogic.h"
#include "lesson/Twins.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"
#include "screens/elements/Shelf.h"

namespace QuillbayTemplate {

FIELDS(NewVideoUIHint, VideoPanel, HintColliderBtn, CorrectImage)
FIELDS(NewVideoSingleItemCtrl, OptionCard, MaskImage, ErrorImage)
FIELDS(NewVideoSingleSelectUI, VideoPanel, Parent, Item)

// ---- A place

void NewVideoUIHint::Build()
{
    VideoPanel::Build();
    ShowCorrect(false);
    HintColliderBtn->GetNode().SetShown(true);
    HintColliderBtn->click.Set(Bind(this, &NewVideoUIHint::OnTap));
    WaitOver();
}

void NewVideoUIHint::WhenDisabled()
{
    if (HintColliderBtn)
        HintColliderBtn->GetNode().SetShown(false);
    VideoPanel::WhenDisabled();
}

Task<> NewVideoUIHint::WaitOver()
{
    co_await Delay(1s);
    // Taps in the first second do nothing; after that there are ten seconds, so the place shows
    // itself after eleven.
    IsCanCtrl = true;
    co_await Delay(WaitAnswerTime);
    ShowCorrect(true);
    ShowStars();
}

void NewVideoUIHint::OnTap()
{
    if (ThisQIsOver || !IsCanCtrl)
        return;
    // No option stands for the place itself, which VideoSingleSelectLogic counts as right.
    SimpleLogic->CheckResult(nullptr);
    ShowCorrect(true);
    ShowStars();
}

void NewVideoUIHint::ShowCorrect(bool isShown)
{
    if (!isShown)
        CorrectImage->GetNode().SetShown(false);
    else if (!CorrectImage->GetNode().IsShown())
        PopIn(CorrectImage->GetNode());
}

// ---- An option

void NewVideoSingleItemCtrl::Show(bool isPicture, Seconds waitTime)
{
    // An option whose picture is not there keeps its words.
    const bool hasPicture = isPicture && ShowPic->GetSprite();
    ShowPic->GetNode().SetShown(hasPicture);
    if (hasPicture)
        ShowMsg->SetText("");
    ErrorImage->SetShown(false);
    WaitMaskHide(waitTime);
}

Task<> NewVideoSingleItemCtrl::WaitMaskHide(Seconds waitTime)
{
    MaskImage->SetShown(true);
    co_await Delay(waitTime);
    MaskImage->SetShown(false);
}

void NewVideoSingleItemCtrl::SetSelect()
{
    MaskImage->SetShown(false);
    ErrorImage->SetShown(!OptionData->IsAnswer);
    // Called again at the end of the time, this leaves a card alone that already has its mark.
    if (OptionData->IsAnswer && !CorrectImage->GetNode().IsShown())
        SetLook(CardLook::Right);
}

// ---- The choice

void NewVideoSingleSelectUI::Build()
{
    using enum QuillbayConstant::SubQuestionType;
    // Checked before any option is made, since the question could not be won and its reading time
    // would be zero.
    if (!SimpleData->GetAnswer())
        throw std::runtime_error("none of the options is right");
    const bool hasPictures = PanelType() == ListenToPicture || PanelType() == TextToPicture;
    VideoPanel::Build();
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    ItemList = Utils::AddChildrenInLayoutGroup<NewVideoSingleItemCtrl>(Parent, Item, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i) {
        ItemList[i]->Init(options[i], int(i));
        // The cover lifts after the same reading time that WaitOver waits before it allows
        // control.
        ItemList[i]->Show(hasPictures, ReadingTime(*SimpleData));
        ItemList[i]->tapped.Add(Bind(this, &NewVideoSingleSelectUI::CheckResult));
    }
    ShareAnswer(ItemList);
    constexpr float most = 330; // phrases take two rows
    Parent->SetHeight(Parent->Get<Shelf>()->HeightIn({ Parent->Width(), most }));
    Layout::Mark(*Parent);
    WaitOver();
}

// A moment longer than the screen counts.
Task<> NewVideoSingleSelectUI::WaitOver()
{
    co_await Delay(ReadingTime(*SimpleData));
    IsCanCtrl = true;
    // For a right answer of five letters the screen counts 3 + 10 = 13 s, and this ends at 13.01
    // s.
    co_await Delay(WaitAnswerTime + 10ms);
    // Nothing stops this after an early answer: the options then show their results, and ShowStars
    // returns at once.
    SetAllSelect();
    ShowStars();
}

void NewVideoSingleSelectUI::CheckResult(Ptr<OptionCard> card)
{
    if (ThisQIsOver)
        return;
    if (!card->ShowPic->GetNode().IsShown())
        QuillDebug::Log("文字点击");
    // A right choice marks its own card alone; a wrong one marks them all, so that the pupil also
    // sees the right one.
    if (SimpleLogic->CheckResult(card->OptionData))
        card.As<NewVideoSingleItemCtrl>()->SetSelect();
    else
        SetAllSelect();
    ShowStars();
}

void NewVideoSingleSelectUI::SetAllSelect()
{
    for (const Ptr<NewVideoSingleItemCtrl>& item : ItemList)
        item->SetSelect();
}

}

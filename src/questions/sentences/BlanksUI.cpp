#include "questions/sentences/BlanksUI.h"

#include "engine/ui/DashedFrame.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/matching/MatchCard.h"
#include "screens/Random.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(Blank, Component, frame, plain, chosen)
ALSO_NAMED(Blank, WordGroupQWordItem)
FIELDS(BlanksUI, QSimpleBaseUI, OptionItemParent, OptionItem, NextBtn, MoveTime, replaces, landing)

// ---- A blank

void Blank::Init(const std::string& rightWord)
{
    RightWord = rightWord;
    frame->GetNode().DestroyChildren();
    SetWord(nullptr);
}

void Blank::SetWord(Ptr<MatchCard> card)
{
    word = card;
    frame->SetOn(!card);
    SetChosen(false);
}

void Blank::SetChosen(bool on) { frame->colour = on ? chosen : plain; }

// ---- The question

ConfirmLogic& BlanksUI::Logic() const { return *SimpleLogic.As<ConfirmLogic>(); }

void BlanksUI::Deal(List<List<Ptr<Blank>>> blanks, const List<std::string>& words)
{
    groups = std::move(blanks);
    if (RightWords().empty())
        throw std::runtime_error("it has no blanks");
    for (const List<Ptr<Blank>>& group : groups) {
        for (const Ptr<Blank>& blank : group)
            blank->Get<Button>()->click.Set(On(this, [this, blank] { OnBlank(blank); }));
    }
    chosenWord = nullptr;
    chosenBlank = nullptr;
    OptionItemParent->DestroyChildren();
    const List<Ptr<Node>> homes = Utils::ShowChildren(*OptionItemParent, *OptionItem, int(words.size()));
    const List<std::string> shuffled = RandomHelper::Shuffle(words);
    for (size_t i = 0; i < homes.size(); ++i) {
        const Ptr<MatchCard> card = homes[i]->GetBelow<MatchCard>();
        card->Init(std::make_shared<OptionData>(shuffled[i], "", "", false, "", 0), int(i));
        card->tapped.Add(Bind(this, &BlanksUI::OnWord));
    }
    NextBtn->Check();
}

List<std::string> BlanksUI::RightWords() const
{
    List<std::string> words;
    for (const List<Ptr<Blank>>& group : groups) {
        for (const Ptr<Blank>& blank : group)
            words.push_back(blank->RightWord);
    }
    return words;
}

// ---- Choosing

void BlanksUI::OnWord(Ptr<OptionCard> card)
{
    for (const List<Ptr<Blank>>& group : groups) {
        for (const Ptr<Blank>& blank : group) {
            if (blank->word == card)
                return OnBlank(blank);
        }
    }
    if (IsCanCtrl)
        Choose(card.As<MatchCard>());
}

void BlanksUI::OnBlank(Ptr<Blank> blank)
{
    if (!IsCanCtrl || Pointer::IsSecondTap())
        return;
    if (blank->word && !(replaces && chosenWord))
        Empty(blank);
    else
        Choose(blank);
}

void BlanksUI::Choose(Ptr<MatchCard> card)
{
    if (chosenWord)
        chosenWord->SetLook(CardLook::Plain);
    chosenWord = card;
    card->SetLook(CardLook::Chosen);
    if (chosenBlank)
        Fill();
}

void BlanksUI::Choose(Ptr<Blank> blank)
{
    if (chosenBlank)
        chosenBlank->SetChosen(false);
    chosenBlank = blank;
    blank->SetChosen(true);
    if (chosenWord)
        Fill();
}

// ---- Filling

void BlanksUI::Fill()
{
    const Ptr<MatchCard> card = std::exchange(chosenWord, nullptr);
    const Ptr<Blank> blank = std::exchange(chosenBlank, nullptr);
    if (blank->word)
        Empty(blank);
    ++Logic().ClickNum;
    card->SetLook(CardLook::Plain);
    blank->SetWord(card);
    Fly(card, blank);
    NextBtn->Check();
}

Task<> BlanksUI::Fly(Ptr<MatchCard> card, Ptr<Blank> blank)
{
    co_await FlyInto(card->GetNode(), &blank->frame->GetNode(), Seconds(MoveTime))->End(Ct());
    PlayUISound(landing);
}

void BlanksUI::Empty(Ptr<Blank> blank)
{
    const Ptr<MatchCard> card = blank->word;
    blank->SetWord(nullptr);
    FlyInto(card->GetNode(), OptionItemParent->Child(size_t(card->Index)), Seconds(MoveTime));
    NextBtn->Check();
}

// ---- The answer

bool BlanksUI::IsAnswered() const
{
    return std::all_of(groups.begin(), groups.end(), [](const List<Ptr<Blank>>& group) {
        return std::all_of(group.begin(), group.end(), [](const Ptr<Blank>& blank) { return bool(blank->word); });
    });
}

void BlanksUI::WriteDown(ConfirmLogic& logic) const
{
    List<std::string> marks, given, wanted;
    for (const List<Ptr<Blank>>& group : groups) {
        List<std::string> itsMarks, itsWords, rightWords;
        for (const Ptr<Blank>& blank : group) {
            itsWords.push_back(blank->word->OptionData->Option);
            rightWords.push_back(blank->RightWord);
            itsMarks.push_back(itsWords.back() == blank->RightWord ? "1" : "0");
        }
        marks.push_back(engine::Join(itsMarks, ","));
        given.push_back(engine::Join(itsWords, ","));
        wanted.push_back(engine::Join(rightWords, ","));
    }
    logic.SetMarks(engine::Join(marks, ";"));
    logic.RightMsg = engine::Join(given, ";");
    logic.RightOptionContent = engine::Join(wanted, ";");
}

}

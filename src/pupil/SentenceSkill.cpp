#include "engine/ui/DashedFrame.h"
#include "pupil/Pupil.h"
#include "questions/matching/DragItem.h"
#include "questions/sentences/BlanksUI.h"
#include "questions/sentences/SortWordsUI.h"

namespace QuillbayTemplate {

// Nothing is wrong before the answer is handed in: a wrong word can be taken back. Whatever the screen looks like by
// now, the pupil mends the first thing that is wrong, until nothing is.

// ---- Blanks

static bool IsRight(const Blank& blank) { return blank.word && blank.word->OptionData->Option == blank.RightWord; }

// A word that lies at home, or in a blank where it is wrong.
static Ptr<MatchCard> FindWord(const BlanksUI& question, const Blank& blank, bool rightly)
{
    const List<Ptr<Blank>> blanks = question.GetNode().AllBelow<Blank>();
    for (const Ptr<MatchCard>& card : question.GetNode().AllBelow<MatchCard>()) {
        const bool isNeeded = std::any_of(
            blanks.begin(), blanks.end(), [&](const Ptr<Blank>& one) { return one->word == card && IsRight(*one); });
        if (!isNeeded && (card->OptionData->Option == blank.RightWord) == rightly)
            return card;
    }
    return nullptr;
}

static Task<> FillBlanks(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<BlanksUI> question = screen.As<BlanksUI>();
    for (const Ptr<Blank> blank : question->GetNode().AllBelow<Blank>()) {
        const Ptr<Node> place = &blank->frame->GetNode();
        while (place->IsShown() && !IsRight(*blank)) {
            const Ptr<MatchCard> word = FindWord(*question, *blank, rightly);
            if (!word) // nothing can be wrong
                co_return;
            if (blank->word)
                co_await pupil->Tap(place);
            co_await pupil->Tap(&word->GetNode());
            if (!blank->word)
                co_await pupil->Tap(place);
            co_await Delay(0.5s);
            if (!rightly)
                co_return;
        }
    }
    co_await pupil->Tap(&question->NextBtn->GetNode());
}
static const Pupil::Learns filling(BlanksUI::ThisClass(), &FillBlanks);

// ---- Sentences

// The word to tap next: the first wrong one in the answer, else the next one, or one that is not.
static Ptr<DragItem> NextWord(const SortWordsUI& question, bool rightly)
{
    const List<Ptr<DragItem>> answer = question.Answer();
    for (size_t i = 0; i < answer.size(); ++i) {
        if (answer[i]->OptionData->Option != question.InitOptionList[i])
            return answer[i];
    }
    for (const Ptr<DragItem>& item : question.ItemList) { // none is left once all are there
        if (!answer.Contains(item) && (item->OptionData->Option == question.InitOptionList[answer.size()]) == rightly)
            return item;
    }
    return nullptr;
}

static Task<> BuildSentence(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<SortWordsUI> question = screen.As<SortWordsUI>();
    while (const Ptr<DragItem> word = NextWord(*question, rightly)) {
        co_await pupil->Tap(&word->GetNode());
        co_await Delay(0.2s);
        if (!rightly)
            co_return;
    }
    co_await pupil->Tap(&question->NextBtn->GetNode());
}
static const Pupil::Learns building(SortWordsUI::ThisClass(), &BuildSentence);

}

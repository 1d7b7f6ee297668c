#include "questions/matching/LinesSelectUI.h"

#include "questions/matching/LineCard.h"
#include "questions/matching/PairLogic.h"
#include "questions/matching/Twins.h"

namespace QuillbayTemplate {

FIELDS(LinesSelectUI, JoinUI)
ALSO_NAMED(LinesSelectUI, EnLinesSelectUI, ClassInEnLinesSelectUI, NewLinesSelectUI, ClassInLinesSelectUI,
    ComplexLineSelectUI, ClassInComplexLineSelectUI, EvaComplexLineSelectUI, SentenceLineSelectUI,
    ClassinSentenceLineSelectUI, EvaSentenceLineSelectUI)

PairLogic& LinesSelectUI::Logic() const { return *SimpleLogic.As<PairLogic>(); }

// The same option on both sides: its picture, and its word.
void LinesSelectUI::Build()
{
    JoinUI::Build();
    if (SimpleLogic.As<LinesSelectLogic>()) {
        for (const Ptr<LineCard>& card : right)
            card->ShowAs(QuillbayConstant::LineItemType::Text);
    }
}

Sides LinesSelectUI::Deal() { return Logic().Deal(randomSeed); }
bool LinesSelectUI::CanTake(const LineCard& card) const { return !card.ConnectItem; }
void LinesSelectUI::OnAnswerEnd() { Logic().QuestionSuccess(); }

void LinesSelectUI::Join(Ptr<LineCard> first, Ptr<LineCard> second)
{
    ChangeParts(Logic(), first, second);
    if (!Logic().CheckLinesResult(first->OptionData, second->OptionData, first->isLeft)) {
        PlayErrorSound();
        first->PlayShake();
        second->PlayShake();
        return;
    }
    Connect(first, second);
    first->SetLook(CardLook::Right);
    second->SetLook(CardLook::Right);
    Logic().HasAllPairs() ? Finish() : PlaySuccessSound();
}

}

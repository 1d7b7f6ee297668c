#include "lesson/OptionCard.h"
#include "pupil/Pupil.h"
#include "questions/words/ReadingUI.h"

namespace QuillbayTemplate {

static Ptr<OptionCard> FindOption(const ReadingQuestionItem& question, bool isRight)
{
    for (const Ptr<OptionCard>& option : question.GetNode().AllBelow<OptionCard>()) {
        if (option->OptionData->IsAnswer == isRight)
            return option;
    }
    return nullptr;
}

// One question after the other, as they come into view; a wrong answer is one wrong tap.
static Task<> ReadAndAnswer(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<ReadingQuestionItem> question : screen->GetNode().AllBelow<ReadingQuestionItem>()) {
        const Ptr<OptionCard> option = question->IsRight() ? nullptr : FindOption(*question, rightly);
        if (!option)
            continue;
        co_await pupil->Tap(&option->GetNode());
        if (!rightly)
            co_return;
        if (!screen->ThisQIsOver)
            co_await Delay(2s);
    }
}
static const Pupil::Learns reading(ReadingUI::ThisClass(), &ReadAndAnswer);

}

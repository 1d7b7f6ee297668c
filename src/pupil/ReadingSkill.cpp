#include "lesson/OptionCard.h"
#include "pupil/ChoosingSkill.h"
#include "questions/words/ReadingUI.h"

namespace QuillbayTemplate {

// One question after the other, as they come into view; a wrong answer is one wrong tap.
static Task<> ReadAndAnswer(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<ReadingQuestionItem> question : screen->GetNode().AllBelow<ReadingQuestionItem>()) {
        const Ptr<OptionCard> option = question->IsRight() ? nullptr : FindOption(question->GetNode(), rightly);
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

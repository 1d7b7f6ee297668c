#include "pupil/ChoosingSkill.h"

#include "data/DataSimple.h"
#include "engine/ui/Button.h"
#include "lesson/OptionCard.h"
#include "questions/choice/CommitUI.h"

namespace QuillbayTemplate {

Ptr<OptionCard> FindOption(const Node& among, bool isRight)
{
    for (const Ptr<OptionCard>& option : among.AllBelow<OptionCard>()) {
        if (option->OptionData->IsAnswer == isRight)
            return option;
    }
    return nullptr;
}

Task<> Choose(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    if (const Ptr<ChoiceUI> choice = screen.As<ChoiceUI>())
        co_await Until([choice] { return !choice || choice->CanChoose(); });
    if (const Ptr<OptionCard> option = FindOption(screen->GetNode(), rightly))
        co_await pupil->Tap(&option->GetNode());
}
static const Pupil::Learns choosing(ChoiceUI::ThisClass(), &Choose);

static Task<> ChooseAndCommit(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    co_await Choose(pupil, screen, rightly);
    co_await pupil->Tap(&screen.As<CommitUI>()->CommitBtn->GetNode());
}
static const Pupil::Learns committing(CommitUI::ThisClass(), &ChooseAndCommit);

}

#include "pupil/ChoosingSkill.h"

#include "data/DataSimple.h"
#include "engine/ui/Button.h"
#include "lesson/OptionCard.h"
#include "questions/choice/CommitUI.h"

namespace QuillbayTemplate {

Task<> Choose(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<OptionCard> item : screen->GetNode().AllBelow<OptionCard>()) {
        if (item->OptionData->IsAnswer != rightly)
            continue;
        co_await pupil->Tap(&item->GetNode());
        co_return;
    }
}
static const Pupil::Learns choosing(ChoiceUI::ThisClass(), &Choose);

static Task<> ChooseAndCommit(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    co_await Choose(pupil, screen, rightly);
    co_await pupil->Tap(&screen.As<CommitUI>()->CommitBtn->GetNode());
}
static const Pupil::Learns committing(CommitUI::ThisClass(), &ChooseAndCommit);

}

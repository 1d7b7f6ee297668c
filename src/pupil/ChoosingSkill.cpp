#include "data/DataSimple.h"
#include "pupil/Pupil.h"
#include "questions/choice/ChoiceItem.h"
#include "questions/choice/ChoiceUI.h"

namespace QuillbayTemplate {

static Task<> Choose(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<ChoiceItem> item : screen->GetNode().AllBelow<ChoiceItem>()) {
        if (item->OptionData->IsAnswer != rightly)
            continue;
        co_await pupil->Tap(&item->GetNode());
        co_return;
    }
}
static const Pupil::Learns choosing(ChoiceUI::ThisClass(), &Choose);

}

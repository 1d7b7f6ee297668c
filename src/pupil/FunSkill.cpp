#include "pupil/Pupil.h"
#include "questions/fun/EnterModuleUI.h"
#include "questions/fun/FunScene.h"

namespace QuillbayTemplate {

// Nothing can be wrong in a lead-in; who does not know what to do touches the first thing only.
static Task<> TapThings(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<EnterWordItemCtrl> item : screen->GetNode().AllBelow<EnterWordItemCtrl>()) {
        while (item && !item->CheckIsHitOver()) {
            co_await Until([item] { return !item || (item->IsPlayOver && item->GetNode().Scale().x > 0); });
            if (!item)
                co_return;
            co_await pupil->Tap(&item->GetNode());
            if (!rightly)
                co_return;
            co_await Until([item] { return !item || item->IsPlayOver || item->CheckIsHitOver(); });
        }
    }
}
static const Pupil::Learns tapping(EnterModuleUI::ThisClass(), &TapThings);

}

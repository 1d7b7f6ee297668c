#include "engine/ui/Button.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Pointer.h"
#include "pupil/Pupil.h"
#include "questions/fun/CatchDollMgr.h"
#include "questions/fun/EnterDragModuleUI.h"
#include "questions/fun/EnterModuleUI.h"
#include "questions/fun/EnterPressUI.h"
#include "questions/fun/FunLeadingEduCatchDoll.h"
#include "questions/fun/FunSelectCourseUI.h"

namespace QuillbayTemplate {

// Nothing can be wrong in a lead-in; a child that does not know what to do touches the first thing only.

static Task<> TapThings(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<EnterWordItemCtrl> item : screen->GetNode().AllBelow<EnterWordItemCtrl>()) {
        while (item && item->CanBeSeen() && !item->CheckIsHitOver()) {
            co_await pupil->Tap(&item->GetNode());
            if (!rightly)
                co_return;
            co_await Until([item] { return !item || item->IsPlayOver || item->CheckIsHitOver(); });
        }
    }
}
static const Pupil::Learns tapping(EnterModuleUI::ThisClass(), &TapThings);

static Task<> HoldThings(Ptr<Pupil>, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<EnterPressItemCtrl> item : screen->GetNode().AllBelow<EnterPressItemCtrl>()) {
        const Vec2 place = Camera::PixelOf(item->GetNode());
        Pointer::Press(place);
        co_await Until([item, rightly] { return !item || item->IsPlayOver || !rightly; });
        Pointer::Release(place);
        co_await NextFrame();
        if (!rightly)
            co_return;
    }
}
static const Pupil::Learns holding(EnterPressUI::ThisClass(), &HoldThings);

static Task<> GiveThings(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    for (const Ptr<EnterDragItemCtrl> item : screen->GetNode().AllBelow<EnterDragItemCtrl>()) {
        if (!item || screen->ThisQIsOver)
            co_return;
        co_await pupil->Drag(&item->GetNode(), rightly ? &item->Target->GetNode() : &screen->GetNode());
        if (!rightly)
            co_return;
        co_await Delay(1s);
    }
}
static const Pupil::Learns giving(EnterDragModuleUI::ThisClass(), &GiveThings);

// One press to catch, if the claw waits for that, and one to go on.
static Task<> CatchADoll(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<CatchDollMgr> machine = screen.As<FunLeadingEduCatchDoll>()->catchDollMgr;
    while (rightly && screen && !screen->ThisQIsOver) {
        co_await Until([screen, machine] { return !screen || screen->ThisQIsOver || machine->Ready(); });
        if (screen && !screen->ThisQIsOver)
            co_await pupil->Tap(&machine->Ready()->GetNode());
    }
}
static const Pupil::Learns catching(FunLeadingEduCatchDoll::ThisClass(), &CatchADoll);

static const Pupil::Learns watching(FunSelectCourseSecondUI::ThisClass(), &Watch);

}

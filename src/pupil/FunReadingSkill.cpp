#include "engine/ui/Button.h"
#include "pupil/SpeakingSkill.h"
#include "questions/fun/FunTurnTableUI.h"
#include "questions/fun/aloud/CatchWordUI.h"
#include "questions/fun/aloud/FunReadFollowFindMother.h"
#include "questions/fun/aloud/FunReadFollowFloatBalloonIMgr.h"
#include "questions/fun/aloud/MovingItem.h"

namespace QuillbayTemplate {

// First the word is caught. Wrongly, it is something else.
static Task<> CatchAndRead(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<CatchWordUI> game = screen.As<CatchWordUI>();
    while (game && !game->IsCaught()) {
        const auto find = [game, rightly] { return game ? game->Balloons()->Find(rightly) : nullptr; };
        co_await Until([game, find] { return !game || game->IsCaught() || find(); });
        if (const Ptr<MovingItem> thing = find())
            co_await pupil->Tap(&thing->GetNode());
        if (!rightly)
            co_return;
    }
    co_await SayAgain(pupil, screen, rightly);
}
static const Pupil::Learns catching(CatchWordUI::ThisClass(), &CatchAndRead);
static const Pupil::Learns listening(FunReadFollowFindMother::ThisClass(), &SayAgain);

static Task<> TurnTheWheel(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool)
{
    co_await pupil->Tap(&screen.As<FunTurnTableUI>()->StartBtn->GetNode());
}
static const Pupil::Learns turning(FunTurnTableUI::ThisClass(), &TurnTheWheel);

}

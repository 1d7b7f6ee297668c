#include "engine/ui/Button.h"
#include "pupil/SpeakingSkill.h"
#include "questions/path/GameSearchLogicCtrl.h"
#include "questions/path/GameSearchUI.h"
#include "questions/path/ReadFollowSearch.h"
#include "questions/path/StageCtrl.h"

namespace QuillbayTemplate {

// Finds the way and reads the word, until all are read; wrongly, it presses one button that leads elsewhere.
static Task<> FindWays(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<GameSearchUI> game = screen.As<GameSearchUI>();
    while (game && game->IsCanCtrl) {
        const Ptr<StageCtrl> stage = game->stageCtrl;
        if (game->readFollowSearch->IsCanCtrl) {
            co_await SayAgain(pupil, game->readFollowSearch, true);
        } else if (stage->IsChoosing()) {
            const PathBoard::Steps way = game->searchCtrl->Board().FindRoute();
            const size_t step = stage->MovePath().size();
            const size_t wanted = step < way.size() ? size_t(way[step]) : 0;
            const Ptr<Button> go = stage->playPathBtn;
            co_await pupil->Tap(
                &(go->IsActive() ? go : stage->directions[rightly ? wanted : 3 - wanted])->GetNode(), true);
            if (!rightly)
                co_return;
        }
        co_await Delay(0.5s);
    }
}
static const Pupil::Learns findingWays(GameSearchUI::ThisClass(), &FindWays);

}

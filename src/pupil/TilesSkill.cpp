#include "pupil/Pupil.h"
#include "questions/tiles/EliminateUICtrl.h"

namespace QuillbayTemplate {

// Looks for a line until the time is up; wrongly, one swap that makes none.
static Task<> MakeLines(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<GameController> board = screen.As<EliminateUICtrl>()->BoomGameController;
    while (screen && screen->IsCanCtrl) {
        const auto move = board->Rules().FindMove();
        if (!board->isOperation && move) {
            const Ptr<Item> tile = board->GetItem(move->first), other = board->GetItem(move->second);
            if (!rightly) {
                co_await pupil->Drag(&tile->GetNode(), &tile->GetNode());
                co_return;
            }
            co_await pupil->Drag(&tile->GetNode(), &other->GetNode());
        }
        co_await Delay(0.5s);
    }
}
static const Pupil::Learns makingLines(EliminateUICtrl::ThisClass(), &MakeLines);

}

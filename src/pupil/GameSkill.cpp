#include "pupil/Pupil.h"
#include "questions/bullet/BulletCarrierItem.h"
#include "questions/bullet/BulletItem.h"
#include "questions/bullet/GameBulletUI.h"
#include "questions/memory/MemoryGameUI.h"

namespace QuillbayTemplate {

// Two cards that belong together, again and again until all are gone; wrongly, two that don't.
static Task<> FindPairs(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<MemoryGameUI> game = screen.As<MemoryGameUI>();
    while (game && game->IsCanCtrl) {
        const auto cards = game->GetNode().AllBelow<CardSpintImg>();
        const auto other = cards.empty() ? cards.end() : std::find_if(cards.begin() + 1, cards.end(), [&](auto card) {
            return card->BelongsTo(*cards[0]) == rightly;
        });
        if (!rightly && game->isCanPlayerClick && other == cards.end())
            co_return; // a single pair
        if (game->isCanPlayerClick && other != cards.end()) {
            const Ptr<Node> second = &(*other)->GetNode();
            co_await pupil->Tap(&cards[0]->GetNode());
            co_await Delay(1s);
            if (second) // it may have been open before, and gone with the first
                co_await pupil->Tap(second);
            if (!rightly)
                co_return co_await Until([game] { return !game || game->isCanPlayerClick; });
        }
        co_await Delay(0.5s);
    }
}
static const Pupil::Learns remembering(MemoryGameUI::ThisClass(), &FindPairs);

// The words that hang in the air, until the time is up; wrongly, another one.
static Task<> ShootWords(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> screen, bool rightly)
{
    const Ptr<GameBulletUI> game = screen.As<GameBulletUI>();
    while (game && game->IsCanCtrl) {
        const auto bullet = std::find_if(game->BulletItemList.begin(), game->BulletItemList.end(),
            [&](const auto& item) { return item->CanBeTaken() && bool(game->CarrierOf(item->Word)) == rightly; });
        if (bullet != game->BulletItemList.end()) {
            co_await pupil->Drag(&(*bullet)->GetNode(), game->TargetPos);
            if (!rightly)
                co_return;
        }
        co_await Delay(0.7s);
    }
}
static const Pupil::Learns shooting(GameBulletUI::ThisClass(), &ShootWords);

}

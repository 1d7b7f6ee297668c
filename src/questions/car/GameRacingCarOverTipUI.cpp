#include "questions/car/GameRacingCarOverTipUI.h"

#include "engine/motion/Figure.h"

namespace QuillbayTemplate {

FIELDS(GameRacingCarOverTipUI, GameOverTipUI, GameOverEffectList)

void GameRacingCarOverTipUI::InitUI(EventParams data)
{
    GameOverTipUI::InitUI(data);
    for (const Ptr<Figure>& effect : GameOverEffectList)
        effect->GetNode().SetIndex(1); // before the shade, behind the panel
    PlayEndEffect();
}

void GameRacingCarOverTipUI::ActiveEndEffect(bool active)
{
    for (const Ptr<Figure>& effect : GameOverEffectList)
        effect->GetNode().SetShown(active);
}

// Until the last one has played.
Task<> GameRacingCarOverTipUI::PlayEndEffect()
{
    ActiveEndEffect(true);
    Shared<FigureEntry> last;
    for (const Ptr<Figure>& effect : GameOverEffectList)
        last = effect->Play("dj-0", false);
    co_await Until([last] { return !last || last->over; });
    ActiveEndEffect(false);
}

}

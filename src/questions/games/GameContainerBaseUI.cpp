#include "questions/games/GameContainerBaseUI.h"

#include "engine/ui/Image.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(GameContainerBaseUI, SeriesUI)
ALSO_NAMED(GameContainerBaseUI, GamePanelUI, GameBulletContainer, GameBareelContainer, GameRunContainUI,
    GameSearchContainer, CardUI)

// What the game brings itself, else the player's own.
Ptr<Node> GameContainerBaseUI::LoadPage(const std::string& name)
{
    KiteResManager& resources = *KiteResManager::Instance();
    const Ptr<Node> own = resources.GetCurrentFunData(false).id > 0 ? resources.LoadGameUiPrefab(name) : nullptr;
    return own ? own : resources.LoadUiPrefab(name);
}

Ptr<Sprite> GameContainerBaseUI::LoadBackground(const std::string& name)
{
    return KiteResManager::Instance()->LoadSceneSprite(this, name, ImageBg);
}

}

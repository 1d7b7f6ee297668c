#include "questions/games/GameContainerBaseUI.h"

#include "engine/ui/Image.h"
#include "questions/fun/FunLogicBase.h"
#include "resources/KiteResManager.h"
#include "screens/stack/ItemBase.h"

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

void GameContainerBaseUI::SetBg(Ptr<QuestionLogicBase> logic)
{
    const auto activity = logic.As<FunLogicBase>();
    const Ptr<ItemBase> item = ImageBg ? ImageBg->Get<ItemBase>() : nullptr;
    if (const auto picture = activity && item ? activity->GetResDataByUid(item->UId) : nullptr)
        SetBg(picture->ResourcePath);
}

void GameContainerBaseUI::SetBg(const FunEventData& data)
{
    if (const auto picture = FindResource(data.ResourcesListData, QuillbayConstant::TemplateResType::Bg))
        SetBg(picture->ResourcePath);
}

Ptr<Sprite> GameContainerBaseUI::LoadBackground(const std::string& name)
{
    return KiteResManager::Instance()->LoadSceneSprite(this, name, ImageBg);
}

}

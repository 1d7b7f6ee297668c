#include "questions/games/GameResLoadPanel.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "questions/games/GameFigure.h"
#include "reporting/DotReport.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(GameLoadUIBase, UITopLayer)
FIELDS(GameResLoadPanel, GameLoadUIBase, BG, Icon, Progress, ProgressBar, ProgressNum, Node, SpineItem)

void GameLoadUIBase::StartLoad() { DotReport::Instance().ReportData(ReportType::gameStartLoad); }
void GameLoadUIBase::EndLoad() { DotReport::Instance().ReportData(ReportType::gameLoadOver); }

void GameResLoadPanel::InitUIData(Ptr<BaseUI> baseUi, const GameLoadData& data)
{
    GetNode().SetShown(true);
    music.Stop();
    InitUI();
    BaseCtrl = baseUi;
    progressEnd = data.LoadEndFun;
    bgAudio = data.BgAudio;
    if (Node)
        Node->SetRotation({ 0, 0, data.IsVertical ? 90.f : 0.f });
    if (BG && !data.BgName.empty())
        BG->SetSprite(KiteResManager::Instance()->LoadBgImage(baseUi, data.BgName, BG));
    for (const auto& [image, name] :
        { std::pair(Icon, data.Icon), { Progress, data.ProgressName }, { ProgressBar, data.ProgressBarName } }) {
        if (image)
            baseUi->Dress(image, name);
    }
    if (Icon) {
        Icon->GetNode().SetShown(!data.ResData);
        if (const Ptr<engine::Node> ours = Icon->GetNode().Find("Chick"))
            ours->SetShown(data.Icon.empty());
    }
    if (SpineItem)
        SpineItem->GetNode().SetShown(bool(data.ResData));
    if (SpineItem && data.ResData) {
        SpineItem->Init(data.ResData, baseUi);
        SpineItem->PlayIdleAni();
    }
    ShowPart(0);
}

void GameResLoadPanel::ShowPart(float part)
{
    shownPart = part;
    ProgressBar->amount = part;
    ProgressNum->SetText(Format("{0}%", PrintFixed(part * 100, 1)));
}

Task<> GameResLoadPanel::StartProgress()
{
    const CancelToken game = BaseCtrl->Ct();
    music.Play(bgAudio);
    StartLoad();
    ShowPart(0);
    const auto fill = Animate<float>(this, [this] { return shownPart; }, [this](float part) { ShowPart(part); }, 1, 3s);
    co_await fill->End(game);
    EndLoad();
    co_await engine::Delay(1s, game);
    HidePanel();
}

void GameResLoadPanel::HidePanel()
{
    GetNode().SetShown(false);
    progressEnd();
}

void GameResLoadPanel::WhenDisabled()
{
    GameLoadUIBase::WhenDisabled();
    music.Stop();
}

}

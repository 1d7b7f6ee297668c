/*
 * Shows one large card and turns it between its two sides. PlayTransLateAni switches IsMain and
 * starts the turn, the figure's ChangeState event brings up the new side on the way, and the end
 * of the turn shows it again for a figure that sent no event.
 */
#include "questions/cards/ShowIconCtrl.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "launch/QuillDebug.h"
#include "questions/cards/CardFace.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(
    ShowIconCtrl, GameFigure, Face, ThisBtn, ExampleSentencePanel, ShowExampleSentences, ExampleSoundPlay, GuidePoint)

void ShowIconCtrl::Init(
    const DataSimple& data, Ptr<QuillbayTemplate::BaseUI> baseUi, Shared<TemplateResourcesData> resData)
{
    GameFigure::Init(std::move(resData), baseUi);
    Face->Init(data, baseUi);
    Face->Show(IsMain = true);
    Carry(&Face->GetNode(), Seen::ByBone);
    if (const Ptr<Figure> figure = MainBody->Get<Figure>())
        figure->happened.Set(Bind(this, &ShowIconCtrl::OnHappened));
    PlayIdleAni();
    SetExampleSentences(data.IntroduceMsg);
}

void ShowIconCtrl::SetExampleSentences(const std::string& sentence)
{
    const bool isShown = !sentence.empty();
    ExampleSentencePanel->SetShown(isShown);
    // Both values are also put back when there is no sentence, so nothing remains from an earlier
    // card.
    MainBody->SetScale(isShown ? 0.8f : 1); // there is room for it below
    MainBody->SetLocalPosition({ 0, isShown ? 96.f : 0 });
    ShowExampleSentences->SetText(sentence);
    Utils::ResizeContent(ExampleSentencePanel);
}

Task<> ShowIconCtrl::PlayTransLateAni()
{
    // This has to change before the animation starts, because OnHappened reads it while the turn
    // is running.
    IsMain = !IsMain;
    co_await PlayRightAni();
    Face->Show(IsMain); // also without a figure that says when
    PlayIdleAni();
}

void ShowIconCtrl::OnHappened(std::string event)
{
    if (event != "ChangeState")
        return;
    QuillDebug::Log("触发事件");
    Face->Show(IsMain);
}

}

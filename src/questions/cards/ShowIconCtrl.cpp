#include "questions/cards/ShowIconCtrl.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "launch/QuillDebug.h"
#include "questions/reading/ShowWordMgr.h"
#include "resources/KiteResManager.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(ShowIconCtrl, GameFigure, Icon, ShowWordMgr, FollowParent, ThisBtn, ExampleSentencePanel, ShowExampleSentences,
    ExampleSoundPlay, GuidePoint)

void ShowIconCtrl::Init(
    const DataSimple& data, Ptr<QuillbayTemplate::BaseUI> baseUi, Shared<TemplateResourcesData> resData)
{
    GameFigure::Init(std::move(resData), baseUi);
    const Shared<OptionData> answer = data.GetAnswer();
    const std::string picture = answer ? answer->PicName : "", word = answer ? answer->Option : data.Question;
    if (!picture.empty())
        Icon->SetSprite(KiteResManager::Instance()->LoadSprite(baseUi, picture, Icon));
    ShowWordMgr->Init(word, answer ? answer->Pronunciation : "");
    hasWord = !word.empty();
    IsMain = true;
    ShowSide();
    Carry(FollowParent, Seen::ByBone);
    if (const Ptr<Figure> figure = MainBody->Get<Figure>()) {
        figure->happened.Remove(Bind(this, &ShowIconCtrl::OnHappened));
        figure->happened.Add(Bind(this, &ShowIconCtrl::OnHappened));
    }
    PlayIdleAni();
    SetExampleSentences(data.IntroduceMsg);
}

void ShowIconCtrl::SetExampleSentences(const std::string& sentence)
{
    ExampleSentencePanel->SetShown(!sentence.empty());
    ShowExampleSentences->SetText(sentence);
    Utils::ResizeContent(ExampleSentencePanel);
}

Task<> ShowIconCtrl::PlayTransLateAni()
{
    IsMain = !IsMain;
    co_await PlayRightAni();
    ShowSide(); // also without a figure that says when
    PlayIdleAni();
}

void ShowIconCtrl::OnHappened(std::string event)
{
    if (event != "ChangeState")
        return;
    QuillDebug::Log("触发事件");
    ShowSide();
}

void ShowIconCtrl::ShowSide()
{
    const bool isPicture = !hasWord || (IsMain && Icon->GetSprite()); // no side is empty
    Icon->GetNode().SetShown(isPicture);
    ShowWordMgr->GetNode().SetShown(!isPicture);
}

}

#include "questions/fun/FunSingPanel.h"

#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/FunSingleFishingItemCtrl.h"
#include "questions/fun/FunSpineItem.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(FunSingPanel, QFunSecondBaseUI, TextSing, ScrollContent, TextBg)

void FunSingPanel::Build()
{
    if (IsFirst())
        Scene()->BuildGuides(this, *FunLogic());
    for (const Ptr<FunGuideBase>& singer : Scene()->GuideCtrlList)
        singer.As<FunSpineItem>()->Rest();
    const List<Shared<OptionData>>& options = SimpleData->OptionDataList;
    TextSing->SetText(options.empty() ? "" : Replace(options[0]->Option, "\\n", "\n"));
    ShowWhole();
    Utils::ResizeContent(&TextSing->GetNode());
    ScrollContent->ScrollTo({});
    SetTextBg();
}

// Nobody can scroll and sing. Only what is too long for small letters, too, has to be scrolled.
void FunSingPanel::ShowWhole()
{
    TextSing->GetNode().SetHeight(ScrollContent->GetNode().Height());
    TextSing->SetBestFit(true);
    TextSing->SetFontSize(TextSing->DrawnSize());
    TextSing->SetBestFit(false);
}

void FunSingPanel::SetTextBg()
{
    const List<FunLogicBase::Resource> decorations = FunLogic()->GetDecorationDataList();
    Dress(TextBg, decorations.empty() ? "" : decorations[0]->ResourcePath);
}

Task<> FunSingPanel::PlayStartAudio()
{
    co_await QFunSecondBaseUI::PlayStartAudio();
    if (IsFirst())
        co_await PlayUISound(EventData().StartTsAudio);
    co_await PlayAudio(Sound(Heard::Answer));
    co_await Delay(200ms);
    ThisQIsOver = true;
    QuestionSuccess();
}

// ---- Fish

void FunSingPanel::PlayFishSwimming() { Scene()->PlayFishSwimming(); }

Task<> FunSingPanel::PlayItemMovePath(Ptr<FunSingleFishingItemCtrl> item, float dailyTime, Vec2 startPos)
{
    return item->Swim(Seconds(dailyTime), startPos);
}

Task<> FunSingPanel::PlayGuideSuccessAni(Ptr<FunSingleFishingItemCtrl> item)
{
    co_await PlayConnectMainBodyAni(item->ResData->SuccessGuideData);
    item->PlayRightAni();
    item->SetSelect();
}

Task<> FunSingPanel::PlayConnectMainBodyAni(Map<std::string, Shared<ConnectMainGuide>> connections)
{
    return Scene()->PlayConnectMainBodyAni(std::move(connections));
}

Task<> FunSingPanel::CloseOptionAni() { return Scene()->CloseOptionAni(); }
Task<> FunSingPanel::PlayOtherCloseAni() { return Scene()->PlayOtherCloseAni(); }

}

#include "questions/fun/FunLeadingEduCatchDoll.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "questions/fun/CatchDollMgr.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/WordPlate.h"
#include "screens/animation/CountIn.h"
#include "screens/animation/Motions.h"
#include "screens/elements/SoundSign.h"

namespace QuillbayTemplate {

FIELDS(FunLeadingEduCatchDoll, QFunSecondBaseUI, catchDollMgr, StartPanel, showTextTxtRoot)
ALSO_NAMED(FunScene, FunLeadingBgsUIMgr)
ALSO_NAMED(SoundSign, CommonSoundBtn)

void FunLeadingEduCatchDoll::Build()
{
    showTextTxtRoot->Prepare(this, SimpleData->OfAnswer(&OptionData::Option));
    StartPanel->GetNode().SetShown(false);
    if (!IsFirst())
        return; // the machine has dolls left

    SoundBtn->GetNode().SetShown(false);
    Scene()->Build(this, *FunLogic());
    const size_t wanted = SimpleData->OptionDataList.size();
    List<Vec2> places;
    for (const FunLogicBase::Resource& carrier : FunLogic()->GetCarrierDataList()) {
        if (places.size() < wanted)
            places.push_back(carrier->GetPos());
    }
    if (places.size() < wanted)
        Log::Error(Format("a claw machine has places for {0} of {1} dolls", places.size(), wanted));
    catchDollMgr->Init(places);
}

Task<> FunLeadingEduCatchDoll::PlayStartAudio()
{
    const bool isFirst = !caught;
    if (isFirst) {
        co_await PlayUISound(QuillbayConstant::FunStartSound);
        co_await StartPanel->Play(Ct());
        SoundBtn->GetNode().SetShown(true);
        FadeIn(SoundBtn->GetNode(), 0.5s);
    }
    QSimpleBaseUI::PlayStartAudio();
    if (isFirst)
        co_await catchDollMgr->Pressed(this);
    co_await catchDollMgr->Catch(this);
    ++caught;
    catchDollMgr->OpenGiftBox();
    PlayRight();
    co_await Delay(0.5s);
    co_await FlyRightText();
    SetSoundBtEvent();
    co_await catchDollMgr->Pressed(this);
    ThisQIsOver = true;
    co_await showTextTxtRoot->Leave()->End(Ct());
    QuestionSuccess();
}

Task<> FunLeadingEduCatchDoll::PlayRight()
{
    for (const Ptr<FunGuideBase> guide : Scene()->GuideCtrlList)
        co_await guide->React(guide->ResData->GetRightAniListByKey(guide->PlayKey));
}

// From one of the characters, each time from another one.
Task<> FunLeadingEduCatchDoll::FlyRightText()
{
    const List<Ptr<FunGuideBase>>& guides = Scene()->GuideCtrlList;
    const Node& from
        = guides.empty() ? *catchDollMgr->giftBoxRoot : guides[size_t(caught) < guides.size() ? caught : 0]->GetNode();
    const int size = guides.empty() ? 0 : guides[0]->ResData->FontSize;
    co_await showTextTxtRoot->TakeIn(from.FromLocal(from.LocalRect().Centre()), size > 0 ? size : 108, Ct());
}

void FunLeadingEduCatchDoll::SetSoundBtEvent()
{
    if (!ThisQIsOver)
        PlayAudio(caught ? Sound(Heard::Answer) : QuillbayConstant::FunStartSound);
}

}

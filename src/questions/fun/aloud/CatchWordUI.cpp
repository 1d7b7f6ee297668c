#include "questions/fun/aloud/CatchWordUI.h"

#include "engine/core/Log.h"
#include "engine/ui/AlphaGroup.h"
#include "foundation/events/QuillEventName.h"
#include "questions/fun/WordPlate.h"
#include "questions/fun/aloud/FunReadFollowFloatBalloonIMgr.h"
#include "questions/fun/aloud/MovingItem.h"
#include "questions/reading/ReadFollowLogic.h"
#include "screens/animation/CountIn.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(CatchWordUI, FunSecondReadFollowBase, StartPanel, ShowTextTxtRoot, VoiceRoot, wordSpeed)

void CatchWordUI::Build()
{
    FunSecondReadFollowBase::Build();
    isCaught = false;
    Balloons()->InitGetAllBalloonSpineData();
    ShowTextTxtRoot->Prepare(this, Word());
    StartPanel->GetNode().SetShown(false);
    Tween::KillAll(*VoiceRoot);
    VoiceRoot->GetNode().SetShown(false);
    SetNormal();
    OpenSound(false);
}

Ptr<FunReadFollowFloatBalloonIMgr> CatchWordUI::Balloons() const { return Get<FunReadFollowFloatBalloonIMgr>(); }

// Some languages have no notation for the speech services; what is read there is the text as it stands.
std::string CatchWordUI::Word() const
{
    const std::string& word = ReadFollowLogic->Character.LangCharacter;
    return word.empty() ? SimpleData->OfAnswer(&OptionData::Option) : word;
}

Task<> CatchWordUI::PlayStartAudio()
{
    if (IsFirst()) {
        co_await Tell(PlayUISound(QuillbayConstant::FunStartSound));
        co_await StartPanel->Play(Ct());
    }
    co_await Tell(FunSecondReadFollowBase::PlayStartAudio());
    if (SimpleData->GetAnswer())
        Balloons()->StartBalloons();
    else
        ReadAtOnce();
}

void CatchWordUI::ReadAtOnce()
{
    Log::Error("nothing can carry the word: it is read at once");
    isCaught = true;
    ShowWord({}, ShowTextTxtRoot->word->DrawnSize());
    ClickRightBalloon();
}

// ---- The catch

void CatchWordUI::OnTap(Ptr<QwItemBase> item)
{
    if (item->OptionData && !isCaught)
        Send(QuillEventName::OwnFunClickAnswer, std::make_shared<BaseEventParams>());
    DoClick(item.As<MovingItem>());
}

Task<> CatchWordUI::DoClick(Thing thing)
{
    if (!IsCanCtrl)
        co_return;
    if (!thing->OptionData)
        co_await Miss(thing);
    else if (!std::exchange(isCaught, true))
        co_await Catch(thing);
}

Task<> CatchWordUI::Miss(Thing thing)
{
    PlayUISound("balloonWrong");
    co_await thing->BeShot();
}

Task<> CatchWordUI::FlyRightText(Thing from)
{
    return ShowWord(from->ShowMsg->GetNode().RootPosition(), from->ShowMsg->DrawnSize());
}

Task<> CatchWordUI::ShowWord(Vec3 from, int fontSize)
{
    for (const Thing& thing : Balloons()->BalloonItemList)
        thing->GetNode().SetShown(false);
    VoiceRoot->GetNode().SetShown(true);
    FadeIn(VoiceRoot->GetNode(), 1s);
    co_await ShowTextTxtRoot->TakeIn(from, fontSize, Ct(), wordSpeed);
}

Task<> CatchWordUI::PlayOverAni()
{
    FadeTo(VoiceRoot, 0, 0.2s);
    co_await ShowTextTxtRoot->Leave()->End(Ct());
}

}

#include "questions/fun/aloud/CatchWordUI.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/ui/AlphaGroup.h"
#include "foundation/events/QuillEventName.h"
#include "lesson/Motions.h"
#include "questions/fun/CountIn.h"
#include "questions/fun/WordPlate.h"
#include "questions/fun/aloud/MovingItem.h"
#include "questions/reading/ReadFollowLogic.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(CatchWordUI, FunSecondReadFollowBase, StartPanel, ShowTextTxtRoot, VoiceRoot, ITEMS_MAX, startGap)

void CatchWordUI::Build()
{
    FunSecondReadFollowBase::Build();
    isCaught = false;
    ItemList.clear();
    ShowTextTxtRoot->Prepare(this, Word());
    StartPanel->GetNode().SetShown(false);
    Tween::KillAll(*VoiceRoot);
    VoiceRoot->GetNode().SetShown(false);
    SetNormal();
    OpenSound(false);
}

// Some languages have no notation for the speech services; what is read there is the text as it stands.
std::string CatchWordUI::Word() const
{
    const std::string& word = ReadFollowLogic->Character.LangCharacter;
    return word.empty() ? SimpleData->OfAnswer(&OptionData::Option) : word;
}

Task<> CatchWordUI::PlayStartAudio()
{
    if (IsFirst()) {
        co_await PlayUISound(QuillbayConstant::FunStartSound);
        co_await StartPanel->Play(Ct());
    }
    co_await FunSecondReadFollowBase::PlayStartAudio();
    const int count = SimpleData->GetAnswer() ? CountItems() : 0;
    if (count > 0)
        co_return co_await PlayMoving(count);
    Log::Error("nothing can carry the word: it is read at once");
    isCaught = true;
    ShowWord({}, ShowTextTxtRoot->word->DrawnSize());
    StartPlaySound(Sound(again));
}

// ---- The waves

Task<> CatchWordUI::PlayMoving(int count)
{
    Touched();
    List<int> turns;
    for (int i = 0; i < count; ++i)
        turns.push_back(i);
    while (!isCaught) {
        List<Shared<OptionData>> options { size_t(count) };
        options[RandomNumber(0, count - 1)] = SimpleData->GetAnswer();
        ItemList = PlaceItems(options);
        turns = RandomHelper::Shuffle(turns);
        float end = 10; // also when they stand still
        for (size_t i = 0; i < ItemList.size(); ++i) {
            ItemList[i]->tapped.Add(Bind(this, &CatchWordUI::OnTap));
            end = std::max(end, ItemList[i]->PlayIdleLoop(startGap * float(turns[i])));
        }
        co_await Delay(Seconds(end));
        for (const Thing& thing : ItemList) {
            if (thing->OptionData && IsLeftAlone()) // and it was never seen
                DoClick(thing);
        }
    }
}

CatchWordUI::Thing CatchWordUI::Find(bool hasWord) const
{
    for (const Thing& thing : ItemList) {
        if (bool(thing->OptionData) == hasWord && thing->IsInSight())
            return thing;
    }
    return nullptr;
}

// Who catches nothing reads, too.
void CatchWordUI::EveryFrame()
{
    if (isCaught || !IsLeftAlone())
        return;
    if (const Thing thing = Find(true))
        DoClick(thing);
}

// ---- The catch

void CatchWordUI::OnTap(Ptr<QwItemBase> item)
{
    Touched();
    if (item->OptionData && !isCaught)
        Send(QuillEventName::OwnFunClickAnswer, std::make_shared<BaseEventParams>());
    DoClick(item.As<MovingItem>());
}

Task<> CatchWordUI::DoClick(Thing thing)
{
    if (!IsCanCtrl || isCaught)
        co_return;
    if (!thing->OptionData)
        co_return co_await Miss(thing);
    isCaught = true;
    co_await Catch(thing);
    StartPlaySound(Sound(again));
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
    for (const Thing& thing : ItemList)
        thing->GetNode().SetShown(false);
    VoiceRoot->GetNode().SetShown(true);
    FadeIn(VoiceRoot->GetNode(), 1s);
    co_await ShowTextTxtRoot->TakeIn(from, fontSize, Ct());
}

Task<> CatchWordUI::PlayOverAni()
{
    FadeTo(VoiceRoot, 0, 0.2s);
    co_await ShowTextTxtRoot->Leave()->End(Ct());
}

}

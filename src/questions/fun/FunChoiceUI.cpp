#include "questions/fun/FunChoiceUI.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "lesson/SingleLogic.h"
#include "lesson/Twins.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "reporting/QuestionReport.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"
#include "screens/SoundManager.h"
#include "screens/animation/CountIn.h"

namespace QuillbayTemplate {

FIELDS(FunChoiceUI, QFunSecondBaseUI, StartPanel, ItemPrefab, shuffles, waitsAfterWrong, cheer, asked)

void FunChoiceUI::Build()
{
    if (!SimpleLogic.As<SingleLogic>())
        throw std::runtime_error("its logic is not for questions with one right option");
    isAsked = wasSeen = false;
    if (StartPanel)
        StartPanel->GetNode().SetShown(false);
    if (IsFirst())
        BuildScene();
}

void FunChoiceUI::BuildScene() { Scene()->Build(this, *FunLogic()); }

Ptr<Node> FunChoiceUI::LoadItemPrefab() const
{
    return KiteResManager::Instance()->LoadGameObject("UI/ItemPrefab/" + ItemPrefab);
}

List<Shared<OptionData>> FunChoiceUI::OptionsFor(size_t places) const
{
    List<Shared<OptionData>> options = SimpleData->OptionDataList;
    if (shuffles)
        options = Random(randomSeed).Shuffle(options);
    if (places >= options.size())
        return options;
    Log::Error(Format("an activity has places for {0} of {1} options", places, options.size()));
    const auto answer = std::ranges::find(options, SimpleData->GetAnswer());
    if (places && answer != options.end() && size_t(answer - options.begin()) >= places)
        std::swap(*answer, options[places - 1]);
    options.resize(places);
    return options;
}

// Then nobody can read or tap the one below. Where things only touch, the one in front would be known as the right one.
bool FunChoiceUI::Coincides(const List<Vec2>& places, Vec2 place)
{
    constexpr float half = 250; // of a thing: two others could hide it
    return std::ranges::count_if(places, [place](Vec2 other) { return (other - place).Length() < half; }) > 1;
}

void FunChoiceUI::ShowOptions(const List<Vec2>& places)
{
    const List<Shared<OptionData>> options
        = OptionsFor(std::min(places.size(), FunLogic()->GetCarrierDataList().size()));
    for (const Ptr<QwItemBase>& old : Scene()->ItemList)
        old->GetNode().SetIndex(old->Index); // one may lie in front, and each is to keep its carrier
    Scene()->Item = LoadItem<QwItemBase>();
    Scene()->ShowItems(this, *FunLogic(), options, options.size());
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        item->GetNode().SetLocalPosition(places[item->Index]);
        item->tapped.Add(Bind(this, &FunChoiceUI::OnTap));
        if (item->OptionData->IsAnswer && Coincides(places, places[item->Index]))
            item->GetNode().MoveToFront();
    }
    ShareAnswer(Scene()->ItemList);
}

bool FunChoiceUI::WasTried() const { return SimpleLogic->GetClickNum() > 0; }

static constexpr float beyond = 200; // the edge: then not even a corner of a thing is there

// Of several, one in sight.
FunChoiceUI::Item FunChoiceUI::Answer() const
{
    Item answer;
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        if (!item->OptionData->IsAnswer || !item->CanBeSeen())
            continue;
        answer = item;
        if (IsInSight(item->GetNode(), -beyond))
            break;
    }
    return answer;
}

// ---- The opening

Task<> FunChoiceUI::PlayStartAudio()
{
    co_await QFunSecondBaseUI::PlayStartAudio();
    if (StartPanel && IsFirst()) {
        co_await Tell(PlayUISound(EventData().StartTsAudio));
        co_await StartPanel->Play(Ct());
    }
    isAsked = true;
    lastSeen = Clock::Time();
    const Task<> entrance = PlayEntrance();
    // A quick choice interrupts it.
    co_await Until([&] { return entrance.IsDone() || ThisQIsOver || (WasTried() && IsCanCtrl); });
    if (ThisQIsOver)
        co_return;
    if (!Answer())
        co_return PassOver();
    co_await PlayAudio(Sound(asked));
}

// Where nothing is asked at first, nothing is introduced, either.
Task<> FunChoiceUI::PlayIntroduceSound()
{
    if (stem != Heard::Nothing)
        co_await QFunSecondBaseUI::PlayIntroduceSound();
}

// The sound button speaks also once the question is over.
void FunChoiceUI::SetSoundBtEvent() { PlayAudio(Sound(repeated)); }

// ---- Answers

void FunChoiceUI::OnTap(Ptr<QwItemBase> item) { Choose(item, item->OptionData); }

void FunChoiceUI::Choose(Item item, Shared<OptionData> option)
{
    if (CanChoose())
        CheckResult(item, option);
}

Task<> FunChoiceUI::CheckResult(Item item, Shared<OptionData> option)
{
    StopSoundPlay();
    SoundManager::Instance().StopSound(EventData().StartTsAudio); // who chooses has understood
    if (SimpleLogic->CheckResult(option)) {
        co_await GoOn(item);
    } else {
        IsCanCtrl = !waitsAfterWrong;
        PlayErrorSound();
        co_await PlayWrong(item);
        IsCanCtrl = !ThisQIsOver;
    }
}

// A fish can swim away for good, and a place can lie beyond the edge: what nobody sees for so long never comes.
void FunChoiceUI::EveryFrame()
{
    constexpr double patience = 30;
    if (!isAsked || ThisQIsOver)
        return;
    const Item answer = Answer();
    const bool isSeen = answer && IsInSight(answer->GetNode(), -beyond);
    wasSeen |= isSeen;
    if (isSeen)
        lastSeen = Clock::Time();
    else if (Clock::Time() - lastSeen > patience)
        PassOver();
}

// Who has let the answer swim away has been asked all the same: that is an answer, too.
void FunChoiceUI::PassOver()
{
    End();
    if (wasSeen) {
        SimpleLogic->ReportData();
    } else {
        Log::Error(Format(
            "a question of an activity is left out: its answer cannot be shown, in \"{0}\"", SimpleData->Question));
        QuestionReport::ReportSkipped({ SimpleData->QId });
    }
    QuestionSuccess();
}

void FunChoiceUI::End()
{
    ThisQIsOver = true;
    IsCanCtrl = false;
}

Task<> FunChoiceUI::GoOn(Item right)
{
    End();
    if (cheer == Cheer::AtOnce)
        PlaySuccessSound();
    co_await SeeOut(PlayRight(right), Ct());
    if (cheer == Cheer::Afterwards)
        co_await PlaySuccessSound();
    co_await OpenStarUi();
    co_await PlayEndAudio();
    co_await SeeOut(PlayExit(), Ct());
    QuestionSuccess();
}

}

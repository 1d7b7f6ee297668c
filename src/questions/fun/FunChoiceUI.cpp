#include "questions/fun/FunChoiceUI.h"

#include "engine/core/Log.h"
#include "lesson/SingleLogic.h"
#include "questions/fun/CountIn.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(FunChoiceUI, QFunSecondBaseUI, StartPanel, shuffles, waitsAfterWrong, cheer, asked)

void FunChoiceUI::Build()
{
    if (!SimpleLogic.As<SingleLogic>())
        throw std::runtime_error("its logic is not for questions with one right option");
    isAsked = false;
    if (StartPanel)
        StartPanel->GetNode().SetShown(false);
    if (IsFirst())
        BuildScene();
}

void FunChoiceUI::BuildScene() { Scene()->Build(this, *FunLogic()); }

void FunChoiceUI::ShowOptions(const List<Vec2>& places)
{
    List<Shared<OptionData>> options = SimpleData->OptionDataList;
    if (shuffles)
        options = Random(randomSeed).Shuffle(options);
    if (places.size() < options.size())
        Log::Error(Format("an activity has places for {0} of {1} options", places.size(), options.size()));
    Scene()->ShowItems(this, *FunLogic(), options, std::min(places.size(), options.size()));
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        item->GetNode().SetLocalPosition(places[item->Index]);
        item->tapped.Add(Bind(this, &FunChoiceUI::OnTap));
    }
}

bool FunChoiceUI::WasTried() const { return SimpleLogic->GetClickNum() > 0; }

FunChoiceUI::Item FunChoiceUI::Answer() const
{
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        if (item->OptionData->IsAnswer && item->CanBeSeen())
            return item;
    }
    return nullptr;
}

// ---- The opening

Task<> FunChoiceUI::PlayStartAudio()
{
    co_await QFunSecondBaseUI::PlayStartAudio();
    if (StartPanel && IsFirst()) {
        co_await PlayUISound(EventData().StartTsAudio);
        co_await StartPanel->Play(Ct());
    }
    Touched();
    isAsked = true;
    const Task<> entrance = PlayEntrance();
    co_await Until([&] { return entrance.IsDone() || WasTried(); }); // a quick choice interrupts it
    if (ThisQIsOver)
        co_return;
    if (!Answer()) {
        Log::Error("the answer cannot be shown: the question counts as done");
        End();
        QuestionSuccess();
        co_return;
    }
    Touched();
    co_await PlayAudio(Sound(asked));
}

// Where nothing is asked at first, nothing is introduced, either.
Task<> FunChoiceUI::PlayIntroduceSound()
{
    if (stem != Heard::Nothing)
        co_await QFunSecondBaseUI::PlayIntroduceSound();
}

void FunChoiceUI::SetSoundBtEvent()
{
    Touched();
    QFunSecondBaseUI::SetSoundBtEvent();
}

// ---- Answers

void FunChoiceUI::OnTap(Ptr<QwItemBase> item) { Choose(item, item->OptionData); }

void FunChoiceUI::Choose(Item item, Shared<OptionData> option)
{
    if (CanChoose())
        CheckResult(item, option);
}

Task<> FunChoiceUI::CheckResult(Item item, Shared<OptionData> option)
{
    Touched();
    StopSoundPlay();
    if (SimpleLogic->CheckResult(option)) {
        co_await GoOn(item, true);
    } else {
        IsCanCtrl = !waitsAfterWrong;
        PlayErrorSound();
        co_await PlayWrong(item);
        IsCanCtrl = !ThisQIsOver;
    }
}

// Who does nothing sees the answer, but earns nothing.
void FunChoiceUI::EveryFrame()
{
    if (!isAsked || ThisQIsOver || !IsLeftAlone())
        return;
    SimpleLogic->ReportData();
    GoOn(Answer(), false);
}

void FunChoiceUI::End()
{
    ThisQIsOver = true;
    IsCanCtrl = false;
}

Task<> FunChoiceUI::GoOn(Item right, bool isEarned)
{
    End();
    if (isEarned && cheer == Cheer::AtOnce)
        PlaySuccessSound();
    if (right)
        co_await SeeOut(PlayRight(right));
    if (isEarned && cheer == Cheer::Afterwards)
        co_await PlaySuccessSound();
    if (isEarned)
        co_await OpenStarUi();
    co_await PlayEndAudio();
    co_await SeeOut(PlayExit());
    QuestionSuccess();
}

Task<> FunChoiceUI::PlayConnectMainBodyAni(Map<std::string, Shared<ConnectMainGuide>> connections)
{
    const int choice = SimpleLogic->GetClickNum();
    for (const auto& [key, connection] : connections) {
        const List<Ptr<FunGuideBase>>& guides = Scene()->GuideCtrlList;
        const auto guide = std::find_if(guides.begin(), guides.end(),
            [&](const Ptr<FunGuideBase>& one) { return connection && one->ResData->ID == connection->ConnectID; });
        if (choice != SimpleLogic->GetClickNum())
            co_return;
        if (guide != guides.end())
            co_await (*guide)->PlayAniList(connection->AnimationList);
    }
}

}

#include "questions/games/RaceQuestionUI.h"

#include "data/GameDataContainer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/Languages.h"
#include "lesson/LogicMng.h"
#include "lesson/OptionCard.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/InGameLogics.h"
#include "questions/games/InTurn.h"
#include "questions/games/QuestionPanelUI.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(RaceQuestionUI, GameSecondBaseUI, QuestionPanel, Parent, WordItem, PictureItem, ShowTsMsg, ImageQuestion,
    shuffles, introducesFirst, hintTime)
ALSO_NAMED(RaceQuestionUI, RacingCarSingleUI, RunSingleUI)

Task<Ptr<OptionCard>> RaceQuestionUI::Ask(Shared<DataSimple> question, Ptr<GameLogicBase> game)
{
    GetNode().SetShown(true);
    InitUI(question, game);
    if (cards.empty())
        co_return nullptr;
    co_await QuestionPanel->QuestionPanelDown(Ct());
    for (const Ptr<OptionCard>& card : cards)
        ScaleTo(&card->GetNode(), 1, 0.5s);
    PlayStartAudio();
    co_await Until([this] { return bool(taken); });
    co_return taken;
}

void RaceQuestionUI::SetFrames(const std::string& plain, const std::string& right, const std::string& wrong)
{
    plainFrame = plain;
    rightFrame = right;
    wrongFrame = wrong;
}

void RaceQuestionUI::ShowResult(Ptr<OptionCard> card)
{
    if (card->OptionData->IsAnswer)
        return card->SetLook(CardLook::Right);
    if (!wrongFrame.empty())
        card->Bg->SetSprite(KiteResManager::Instance()->LoadSprite(this, wrongFrame, card->Bg));
    card->PlayShake();
}

void RaceQuestionUI::ShowAnswer()
{
    for (const Ptr<OptionCard>& card : cards) {
        if (card->OptionData->IsAnswer)
            card->SetLook(CardLook::Right);
    }
}

Task<> RaceQuestionUI::Leave()
{
    co_await QuestionPanel->QuestionPanelUp(Ct());
    GetNode().SetShown(false);
}

void RaceQuestionUI::WhenDisabled()
{
    Cts.Cancel(); // who still waits for an answer is gone, too
    GameSecondBaseUI::WhenDisabled();
}

// ---- What it shows

void RaceQuestionUI::Build()
{
    uiName.clear(); // the template is the game's
    logic = LogicMng::Instance()->FindLogic("GameSingleLogic").As<GameSingleLogic>();
    SimpleLogic = logic;
    logic->Init();
    logic->StartLogic(SimpleData);
    logic->SetPlace(GameLogic->Series()->NowIndex, DataGameBase->GetQNum());
    taken = nullptr;
    ShowQuestion();
    DealCards();
}

void RaceQuestionUI::ShowQuestion()
{
    const bool isHeard = !SimpleData->QuestionSound.empty(), isSeen = !isHeard && !SimpleData->QuestionImage.empty();
    SoundBtn->GetNode().SetShown(isHeard);
    ImageQuestion->GetNode().Parent()->SetShown(isSeen);
    if (isSeen)
        ImageQuestion->SetSprite(
            KiteResManager::Instance()->LoadCourseSprite(this, SimpleData->QuestionImage, ImageQuestion));
    ShowTsMsg->GetNode().SetShown(!isHeard && !isSeen);
    ShowTsMsg->SetText(Utils::InItsOwnMarks(SimpleData->Question));
}

void RaceQuestionUI::DealCards()
{
    const Shared<OptionData> answer = SimpleData->GetAnswer();
    const Ptr<Node> item = answer && !answer->PicName.empty() ? PictureItem : WordItem;
    List<Shared<OptionData>> options = SimpleData->OptionDataList;
    if (shuffles)
        options = Random(randomSeed).Shuffle(options);
    Parent->DestroyChildren();
    cards.clear();
    for (const Shared<OptionData>& option : options) {
        const Ptr<OptionCard> card = item->Clone(Parent.Get())->Get<OptionCard>();
        for (const auto& [frame, name] :
            { std::pair(&card->plainFrame, &plainFrame), { &card->rightFrame, &rightFrame } }) {
            if (!name->empty())
                *frame = KiteResManager::Instance()->LoadSprite(this, *name);
        }
        card->Init(option, int(cards.size()));
        card->tapped.Add(Bind(this, &RaceQuestionUI::OnTap));
        card->GetNode().SetScale(0);
        cards.push_back(card);
    }
}

// ---- The answer

Task<> RaceQuestionUI::PlayStartAudio()
{
    IsCanCtrl = !introducesFirst;
    co_await PlayIntroduceSound();
    if (ThisQIsOver)
        co_return;
    IsCanCtrl = true;
    co_await PlayStemAudio();
    hinting = CancelSource(Ct());
    const CancelToken now = hinting.Token();
    List<Ptr<Node>> nodes;
    for (const Ptr<OptionCard>& card : cards)
        nodes.push_back(&card->GetNode());
    while (hintTime > 0 && !ThisQIsOver) {
        co_await engine::Delay(Seconds(hintTime), now);
        co_await GrowInTurn(nodes, 1.12f, now);
    }
}

void RaceQuestionUI::OnTap(Ptr<OptionCard> card)
{
    if (!IsCanCtrl || ThisQIsOver)
        return;
    ThisQIsOver = true;
    IsCanCtrl = false;
    hinting.Cancel();
    StopSoundPlay();
    for (const Ptr<OptionCard>& other : cards) {
        Tween::KillAll(other->GetNode());
        other->GetNode().SetScale(1);
    }
    logic->CheckResult(card->OptionData);
    taken = card;
}

}

#include "questions/games/RaceQuestionUI.h"

#include "data/GameDataContainer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/Languages.h"
#include "lesson/LogicMng.h"
#include "lesson/OptionCard.h"
#include "lesson/Twins.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/InGameLogics.h"
#include "questions/games/InTurn.h"
#include "questions/games/QuestionPanelUI.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(RaceQuestionUI, GameSecondBaseUI, QuestionPanel, Parent, WordItem, PictureItem, ShowTsMsg, ImageQuestion,
    wrongMark, shuffles, introducesFirst, hintTime, optionPanelBigMul)
ALSO_NAMED(RaceQuestionUI, RacingCarSingleUI, RunSingleUI)
ALSO_NAMED(OptionCard, RacingCarSingleItem, RunSingleItem)

Task<Ptr<OptionCard>> RaceQuestionUI::Ask(Shared<DataSimple> question, Ptr<GameLogicBase> game)
{
    GetNode().SetShown(true);
    InitUI(question, game);
    co_await QuestionPanel->QuestionPanelDown(Ct());
    for (const Ptr<OptionCard>& card : cards)
        ScaleTo(&card->GetNode(), 1, 0.5s);
    PlayStartAudio();
    co_await Until([this] { return bool(taken); });
    co_return taken;
}

void RaceQuestionUI::ShowResult(Ptr<OptionCard> card)
{
    if (card->OptionData->IsAnswer) {
        Dress(card->CorrectImage, pictures.rightMark);
        ScaleTo(&card->GetNode(), optionPanelBigMul, 1s);
        return card->SetLook(CardLook::Right);
    }
    Dress(card->Bg, pictures.wrong);
    if (!Dress(card->CorrectImage, pictures.wrongMark))
        card->CorrectImage->SetOverrideSprite(wrongMark);
    PopIn(card->CorrectImage->GetNode());
    card->PlayShake();
}

void RaceQuestionUI::ShowAnswer()
{
    for (const Ptr<OptionCard>& card : cards) {
        if (card->OptionData->IsAnswer)
            ShowResult(card);
    }
}

Task<> RaceQuestionUI::Leave()
{
    for (const Ptr<Node>& card : CardNodes())
        ScaleTo(card, 0, 1s);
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
    const bool isHeard = SoundManager::Instance().HasCourseSound(SimpleData->QuestionSound);
    const bool isSeen = ShowCoursePicture(ImageQuestion, isHeard ? "" : SimpleData->QuestionImage);
    SoundBtn->GetNode().SetShown(isHeard);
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
            { std::pair(&card->plainFrame, &pictures.plain), { &card->rightFrame, &pictures.right } }) {
            if (const Ptr<Sprite> own = name->empty() ? nullptr : KiteResManager::Instance()->LoadSprite(this, *name))
                *frame = own;
        }
        card->Init(option, int(cards.size()));
        card->tapped.Add(Bind(this, &RaceQuestionUI::OnTap));
        card->GetNode().SetScale(0);
        cards.push_back(card);
    }
    ShareAnswer(cards);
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
}

// The hints wait until there has been silence for a while.
Task<> RaceQuestionUI::PlayAudio(std::string source)
{
    hinting.Cancel();
    co_await GameSecondBaseUI::PlayAudio(source);
    if (hintTime > 0 && !ThisQIsOver)
        Hint(hinting.Renew(Ct()));
}

Task<> RaceQuestionUI::Hint(CancelToken now)
{
    for (;;) {
        co_await engine::Delay(Seconds(hintTime), now);
        co_await GrowInTurn(CardNodes(), optionPanelBigMul, now);
    }
}

void RaceQuestionUI::SetSoundBtEvent()
{
    if (IsCanCtrl)
        GameSecondBaseUI::SetSoundBtEvent();
}

List<Ptr<Node>> RaceQuestionUI::CardNodes() const
{
    List<Ptr<Node>> nodes;
    for (const Ptr<OptionCard>& card : cards)
        nodes.push_back(&card->GetNode());
    return nodes;
}

void RaceQuestionUI::OnTap(Ptr<OptionCard> card)
{
    if (!IsCanCtrl || ThisQIsOver)
        return;
    ThisQIsOver = true;
    IsCanCtrl = false;
    hinting.Cancel();
    StopSoundPlay();
    for (const Ptr<Node>& other : CardNodes()) {
        Tween::KillAll(*other);
        other->SetScale(1);
    }
    logic->CheckResult(card->OptionData);
    taken = card;
}

}

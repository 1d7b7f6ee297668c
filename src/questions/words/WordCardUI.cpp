#include "questions/words/WordCardUI.h"

#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "lesson/OptionCard.h"
#include "lesson/Twins.h"
#include "questions/words/CourseLogics.h"
#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(WordCardItemCtrl, ItemBase, Place, ItemBtnParent, LeftBtn, RightBtn)
FIELDS(WordCardUI, QSimpleBaseUI, ItemLayer, Item, BigWordCardPic, WordCardMng, RightArrow, ArrowPoint)

static constexpr Seconds fadeTime = 0.8s;

// ---- A pair

void WordCardItemCtrl::Init(Shared<OptionData> left, Shared<OptionData> right)
{
    if (!left->IsAnswer && !right->IsAnswer)
        throw std::runtime_error(Format("neither \"{0}\" nor \"{1}\" is right", left->Option, right->Option));
    LeftBtn->Init(left, 0);
    RightBtn->Init(right, 1);
    const bool isPictures = bool(LeftBtn->ShowPic->GetSprite());
    for (const Ptr<OptionCard>& card : { LeftBtn, RightBtn }) {
        const bool isPicture = isPictures && card->ShowPic->GetSprite();
        card->ShowPic->GetNode().SetShown(isPicture);
        card->ShowMsg->GetNode().SetShown(!isPicture);
    }
    ShareAnswer(List<Ptr<OptionCard>> { LeftBtn, RightBtn });
    ItemBtnParent->SetShown(false);
}

void WordCardItemCtrl::Ask()
{
    Place->SetShown(false);
    ItemBtnParent->SetShown(true);
    FadeIn(*ItemBtnParent);
}

const OptionData& WordCardItemCtrl::Answer() const
{
    return LeftBtn->OptionData->IsAnswer ? *LeftBtn->OptionData : *RightBtn->OptionData;
}

Task<> WordCardItemCtrl::OpenCard(Ptr<OptionCard> card)
{
    const Ptr<OptionCard> other = card == LeftBtn ? RightBtn : LeftBtn;
    card->tapped.RemoveAll();
    other->tapped.RemoveAll();
    FadeTo(other->GetNode().GetOrAdd<AlphaGroup>(), 0, fadeTime / 2);
    co_await MoveTo(&card->GetNode(), {}, fadeTime)->SetEase(Eases::InOutCubic)->End(Ct());
    other->GetNode().SetShown(false);
}

// ---- The screen

void WordCardUI::Build()
{
    const List<Shared<OptionData>> options = SimpleData->GetOptionList();
    const std::string& answer = SimpleData->ConfigAnswer;
    for (const Shared<OptionData>& option : options)
        option->IsAnswer |= !answer.empty() && option->Option == answer;
    ItemList = Utils::AddChildrenInLayoutGroup<WordCardItemCtrl>(ItemLayer, Item, int(options.size() / 2));
    if (ItemList.empty())
        throw std::runtime_error("there are no two cards to choose from");
    for (size_t i = 0; i < ItemList.size(); ++i) {
        ItemList[i]->Init(options[2 * i], options[2 * i + 1]);
        ItemList[i]->LeftBtn->tapped.Add(Bind(this, &WordCardUI::OnTap));
        ItemList[i]->RightBtn->tapped.Add(Bind(this, &WordCardUI::OnTap));
    }
    BigWordCardPic->SetSprite(
        KiteResManager::Instance()->LoadCourseSprite(this, SimpleData->QuestionImage, BigWordCardPic));
    WordCardMng->GetNode().Parent()->SetShown(bool(BigWordCardPic->GetSprite()));
    WordCardMng->alpha = RightArrow->alpha = 0;
    QuestionProgress = 0;
    Ask();
}

// What nobody would hear is read, or it could only be guessed.
void WordCardUI::Ask()
{
    DataSimple shown = *SimpleData;
    if (!SoundManager::Instance().HasCourseSound(SoundOfPair()))
        shown.IntroduceMsg = Either(shown.Question, shown.IntroduceMsg);
    SetIntroduceText(shown); // it was gone for the stars
    ItemList[QuestionProgress]->Ask();
}

// Without a question to hear, it is the answer of the pair that is asked for, not of the first one.
std::string WordCardUI::SoundOfPair() const
{
    return Either(SimpleData->QuestionSound, ItemList[QuestionProgress]->Answer().AudioName);
}

void WordCardUI::SetSoundBtEvent()
{
    if (!ThisQIsOver)
        PlayAudio(SoundOfPair());
}

void WordCardUI::OnTap(Ptr<OptionCard> card)
{
    if (IsCanCtrl && !ThisQIsOver)
        CheckResult(card);
}

Task<> WordCardUI::CheckResult(Ptr<OptionCard> card)
{
    IsCanCtrl = false;
    StopSoundPlay();
    if (SimpleLogic->CheckResult(card->OptionData)) {
        ThisQIsOver = true;
        card->SetLook(CardLook::Right);
        co_await PlaySuccessSound();
        co_await ItemList[QuestionProgress]->OpenCard(card);
        co_await OpenStarUi();
        SimpleLogic.As<GuidedChoiceLogic>()->ResetCheckData();
        if (++QuestionProgress == ItemList.size())
            co_return co_await ShowWordCard();
        Ask();
        ThisQIsOver = false;
        if (SimpleData->QuestionSound.empty()) // else it was asked about all pairs
            PlayAudio(SoundOfPair());
    } else {
        Shake(card->ParentPanel, { -8, 8, -4, 4, -0.5f, 0.5f });
        co_await PlayErrorSound();
    }
    IsCanCtrl = true;
}

// Its way is below the first row: the cards that were chosen have left room there.
void WordCardUI::PlaceArrow()
{
    const Node& first = ItemList[0]->GetNode();
    const float height = GetNode().ToLocal(first.FromLocal({ 0, first.LocalRect().y })).y;
    for (const Ptr<Node>& node : { Ptr<Node>(&RightArrow->GetNode()), ArrowPoint })
        node->SetLocalPosition({ node->LocalPosition().x, height });
}

Task<> WordCardUI::ShowWordCard()
{
    if (BigWordCardPic->GetSprite()) {
        constexpr Seconds way = 1.25s;
        PlaceArrow();
        FadeTo(RightArrow, 1, 0.3s);
        co_await Delay(0.1s);
        MoveTo(&RightArrow->GetNode(), ArrowPoint->LocalPosition(), way);
        co_await Delay(way * 0.8);
        FadeTo(WordCardMng, 1, fadeTime);
        co_await Delay(0.2s);
        FadeTo(RightArrow, 0, 0.5s)->SetEase(Eases::Linear);
        co_await Delay(4.5s); // long enough to look at it
    }
    OnAnswerEnd();
    QuestionSuccess();
}

}

#include "questions/words/ReadingUI.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"
#include "foundation/Languages.h"
#include "launch/QuillDebug.h"
#include "lesson/OptionCard.h"
#include "lesson/Twins.h"
#include "questions/words/ReadingLogic.h"
#include "screens/Random.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(ReadingQuestionItem, Component, ShowQuestionTitle, OptionItemParent, OptionItem)
FIELDS(ReadingUI, QSimpleBaseUI, ShowTitleText, ShowMsg, Passage, Questions, QuestionItemParent, QuestionItem)
ALSO_NAMED(ReadingUI, EvaReadingUI)

// ---- A question

List<Ptr<OptionCard>> ReadingQuestionItem::InitQuestion(const DataSimple& question, int index, Random& random)
{
    if (!question.GetAnswer())
        throw std::runtime_error(Format("none of the options of question {0} is right", index + 1));
    Index = index;
    NowSelectOption = nullptr;
    ShowQuestionTitle->SetText(Format("{0}.{1}", index + 1, Utils::InItsOwnMarks(question.Question)));
    const auto options = random.Shuffle(question.GetOptionList());
    const auto cards = Utils::AddChildrenInLayoutGroup<OptionCard>(OptionItemParent, OptionItem, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i)
        cards[i]->Init(options[i], int(i));
    ShareAnswer(cards);
    return cards;
}

// Long answers have smaller letters, so that all of them can be seen at once.
void ReadingQuestionItem::FitInto(float height)
{
    constexpr int largest = 64, smallest = 44;
    for (int size = largest; size >= smallest; size -= 4) {
        ShowQuestionTitle->SetFontSize(size);
        for (const Ptr<OptionCard>& option : GetNode().AllBelow<OptionCard>())
            option->ShowMsg->SetFontSize(size);
        Utils::ResizeContent(&GetNode());
        if (Get<LayoutGroup>()->PreferredHeight() <= height)
            return;
    }
}

bool ReadingQuestionItem::IsRight() const { return NowSelectOption && NowSelectOption->OptionData->IsAnswer; }

int ReadingQuestionItem::GetNowSelectResult() const
{
    if (NowSelectOption)
        return IsRight();
    QuillDebug::Log("没有选中选项");
    return -1;
}

// ---- The screen

static void Show(Text& text, const std::string& words)
{
    text.GetNode().SetShown(!words.empty());
    text.SetText(Utils::InItsOwnMarks(words));
}

void ReadingUI::Build()
{
    const auto data = SimpleData.As<ReadingChoiceData>();
    if (!data || data->QuestionList.empty())
        throw std::runtime_error("there are no questions about the text");
    Show(*ShowTitleText, data->ShowMsgTitle);
    Show(*ShowMsg, data->ShowMsg);
    SoundBtn->GetNode().SetShown(!Voice().empty());
    FitLetters();

    Random random(randomSeed);
    const int count = int(data->QuestionList.size());
    QuestionItems = Utils::AddChildrenInLayoutGroup<ReadingQuestionItem>(QuestionItemParent, QuestionItem, count);
    for (int i = 0; i < count; ++i) {
        for (const Ptr<OptionCard>& option : QuestionItems[i]->InitQuestion(*data->QuestionList[i], i, random))
            option->tapped.Add(Bind(this, &ReadingUI::OnTap));
    }
    FillSheet();
}

const std::string& ReadingUI::Voice() const
{
    return SimpleData->QuestionSound.empty() ? SimpleData->IntroduceSound : SimpleData->QuestionSound;
}

void ReadingUI::SetSoundBtEvent()
{
    if (!ThisQIsOver)
        PlayAudio(Voice());
}

// As large as lets the text be seen whole; a longer one is scrolled.
void ReadingUI::FitLetters()
{
    constexpr int largest = 80, smallest = 56;
    for (int size = largest; size >= smallest; size -= 8) {
        ShowMsg->SetFontSize(size);
        Utils::ResizeContent(&Passage->GetNode());
        if (Passage->content->Height() <= Passage->GetNode().Height())
            return;
    }
}

// With as many whole questions as there is room for, so that none is cut at its edge.
void ReadingUI::FillSheet()
{
    const Node& sheet = Questions->GetNode();
    Utils::ResizeContent(&Questions->GetNode()); // which makes them as wide as the sheet
    for (const Ptr<ReadingQuestionItem>& question : QuestionItems)
        question->FitInto(sheet.Height());
    float tallest = 1;
    for (const Ptr<ReadingQuestionItem>& question : QuestionItems)
        tallest = std::max(tallest, question->Get<LayoutGroup>()->PreferredHeight());
    const float together = std::clamp(std::floor(sheet.Height() / tallest), 1.f, float(QuestionItems.size()));
    for (const Ptr<ReadingQuestionItem>& question : QuestionItems)
        question->GetNode().SetHeight(
            std::max(sheet.Height() / together, question->Get<LayoutGroup>()->PreferredHeight()));
}

void ReadingUI::OnTap(Ptr<OptionCard> option)
{
    if (!IsCanCtrl || ThisQIsOver)
        return;
    const Ptr<ReadingQuestionItem> question = option->GetNode().GetAbove<ReadingQuestionItem>();
    if (question->NowSelectOption)
        question->NowSelectOption->SetLook(CardLook::Plain);
    question->NowSelectOption = option;
    OnCheckResult(question, option);
}

Task<> ReadingUI::OnCheckResult(Ptr<ReadingQuestionItem> question, Ptr<OptionCard> option)
{
    const Ptr<ReadingLogic> logic = SimpleLogic.As<ReadingLogic>();
    if (!logic->CheckResult(question->Index, option->OptionData)) {
        option->PlayShake();
        co_await PlayErrorSound();
        QuillDebug::Log("播放完错误音效");
        co_return;
    }
    option->SetLook(CardLook::Right);
    if (logic->IsAllRight())
        co_return co_await Finish(); // until then the text is read on
    co_await PlaySuccessSound();
    ShowNextQuestion();
}

void ReadingUI::ShowNextQuestion()
{
    for (const Ptr<ReadingQuestionItem>& question : QuestionItems) {
        if (question->IsRight())
            continue;
        const Node &list = *QuestionItemParent, &next = question->GetNode();
        const float above = list.LocalRect().Top() - next.LocalPosition().y - next.LocalRect().Top();
        const float hidden = std::max(list.Height() - Questions->GetNode().Height(), 1.f);
        const auto now = [view = Questions] { return view->Position().y; };
        const auto scroll = [view = Questions](float position) { view->ScrollTo({ 0, position }); };
        Animate<float>(Questions.Get(), now, scroll, std::min(above / hidden, 1.f), 0.4s);
        return;
    }
}

}

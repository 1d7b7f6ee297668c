#include "questions/choice/FillUI.h"

#include "engine/ui/Image.h"
#include "foundation/Languages.h"
#include "launch/QuillDebug.h"
#include "lesson/OptionCard.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Sentence.h"

namespace QuillbayTemplate {

using QuillbayConstant::SubQuestionType;

FIELDS(FillUI, ChoiceUI, ShowQuestionText, sentence)
ALSO_NAMED(FillUI, NewSinglePictureToSelectUI, ClassInSinglePictureToSelectSentenceUI,
    EvaSinglePictureToSelectSentenceUI, NewEnglishSinglePictureToSelectUI, ClassInEnglishSinglePictureToSelectUI,
    EvaEnglishSinglePictureToSelectUI)
ALSO_NAMED(FillUI, SinglePictureToSelectNullUI, NewSinglePictureToSelectNullUI, ClassInSinglePictureToSelectNullUI,
    EvaSinglePictureToSelectNullUI)
ALSO_NAMED(FillUI, NewEnSinglePictureToSelectNullUI, ClassInEnSinglePictureToSelectNullUi,
    EvaEnSinglePictureToSelectNullUi, EnglishLookPictureFillNull)
FIELDS(SinglePictureToSelectUI, FillUI, named, filled, filledPicture)
ALSO_NAMED(SinglePictureToSelectUI, EnglishSinglePictureToSelectUI, EnSinglePictureToSelectUI)

// ---- The sentence

// Only the first blank is one; others go.
static std::vector<std::string> CutAtBlank(const std::string& text)
{
    const size_t blank = text.find('_');
    if (blank == text.npos)
        return { text };
    return { text.substr(0, blank), Replace(text.substr(blank), "_", "") };
}

// Where the word stands by itself, if it does: not the "is" of "This", nor the "can" of "can't".
static size_t PlaceOf(const std::string& word, const std::string& text)
{
    const auto isLetter = [&text](size_t i) {
        return i < text.size() && (std::isalpha(static_cast<unsigned char>(text[i])) || text[i] == '\'');
    };
    const auto isInside = [&isLetter](size_t i) { return isLetter(i - 1) && isLetter(i); };
    size_t place = text.find(word);
    while (place != text.npos && (isInside(place) || isInside(place + word.size())))
        place = text.find(word, place + 1);
    return place == text.npos ? text.find(word) : place;
}

static bool HasBlank(SubQuestionType type)
{
    return type == SubQuestionType::PictureToSelectNull || type == SubQuestionType::EnglishPictureToSelectNull;
}

std::vector<std::string> FillUI::Parts() const
{
    const std::string &question = SimpleData->Question, &answer = SimpleData->GetAnswer()->Option;
    const bool isTyped = sentence == Shown::AsTyped;
    if (sentence == Shown::Whole || sentence == Shown::Nothing || (isTyped && !HasBlank(PanelType())))
        return { question };
    if (question.empty())
        QuillDebug::LogError("string.IsNullOrEmpty(Data.Question)，UI显示异常");
    if (sentence == Shown::WithBlank || question.find('_') != question.npos)
        return CutAtBlank(question);
    const size_t place = answer.empty() ? question.npos : PlaceOf(answer, question);
    if (place == question.npos) {
        QuillDebug::LogError("中文填空模板，题干里面不包括答案");
        return { question };
    }
    return { question.substr(0, place), question.substr(place + answer.size()) };
}

void FillUI::ShowQuestion()
{
    ChoiceUI::ShowQuestion();
    List<std::string> words;
    for (const Shared<OptionData>& option : SimpleData->GetOptionList())
        words.push_back(Utils::InItsOwnMarks(option->Option));
    std::vector<std::string> parts = Parts();
    for (std::string& part : parts)
        part = Utils::InItsOwnMarks(part, SimpleData->Question);
    ShowQuestionText->Show(parts, words);
    Node& line = ShowQuestionText->GetNode();
    const bool isPictured { ImageQuestion->GetSprite() };
    line.SetShown((sentence != Shown::Nothing || !isPictured) && !SimpleData->Question.empty());
    line.Parent()->SetShown(line.IsShown() || isPictured); // the paper that both are on
    for (const Ptr<Node>& place : ShowQuestionText->Places())
        place->GetBelow<Text>()->GetNode().Parent()->SetShown(false);
}

void FillUI::OnRight(Ptr<OptionCard> card)
{
    ChoiceUI::OnRight(card);
    for (const Ptr<Node>& place : ShowQuestionText->Places()) {
        const Ptr<Text> word = place->GetBelow<Text>();
        word->SetText(Utils::InItsOwnMarks(card->OptionData->Option));
        PopIn(*word->GetNode().Parent());
    }
}

// ---- Naming or filling

void SinglePictureToSelectUI::Build()
{
    const SubQuestionType type = PanelType();
    const bool isNaming = type == SubQuestionType::PictureToSelect || type == SubQuestionType::EnglishPictureToSelect;
    sentence = isNaming ? named : filled;
    picture = isNaming ? ToSee::AnswerElseQuestion : filledPicture;
    soundButton = isNaming ? SoundButton::FromFirstSound : SoundButton::Always;
    stem = isNaming ? Heard::Nothing : Heard::Question;
    afterWrong = HasBlank(type) ? Heard::QuestionElseAnswer : Heard::Nothing;
    end = isNaming ? Heard::EndElseAnswer : Heard::EndElseQuestion;
    FillUI::Build();
}

// The question about a picture to name is said among the sounds of the interface, and no button shows it.
Task<> SinglePictureToSelectUI::PlayStemAudio()
{
    co_await FillUI::PlayStemAudio();
    if (stem == Heard::Nothing && !SimpleData->QuestionSound.empty())
        co_await PlayUISound(SimpleData->QuestionSound);
}

void SinglePictureToSelectUI::StopSoundPlay()
{
    FillUI::StopSoundPlay();
    SoundManager::Instance().StopSound(SimpleData->QuestionSound);
}

}

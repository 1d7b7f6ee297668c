#include "questions/choice/SinglePictureUI.h"

namespace QuillbayTemplate {

using QuillbayConstant::SubQuestionType;

FIELDS(SinglePictureUI, ChoiceUI, read)
FIELDS(EnglishSinglePictureUI, SinglePictureUI)
ALSO_NAMED(SinglePictureUI, NewSinglePictureUI, ClassInListenToPictureUI, EvaListenToPictureUI,
    ClassInListenToMorePictureUI, EvaListenToMorePictureUI)

bool SinglePictureUI::IsRead(SubQuestionType panelType) const { return panelType == SubQuestionType::TextToPicture; }
bool EnglishSinglePictureUI::IsRead(SubQuestionType panelType) const
{
    return SinglePictureUI::IsRead(panelType) || panelType == SubQuestionType::EnglishTextToPicture;
}

// What is read is not said: its sound would give the answer away.
void SinglePictureUI::Build()
{
    const SubQuestionType panelType = PanelType();
    const bool isRead = IsRead(panelType);
    text = isRead ? read : ToRead::Nothing;
    stem = isRead ? Heard::Question : Heard::QuestionElseAnswer;
    repeated = panelType == SubQuestionType::TextToPicture ? Heard::Question : Heard::Answer;
    afterWrong = isRead ? Heard::Nothing : Heard::Answer;
    soundButton = isRead ? SoundButton::FromFirstSound : SoundButton::Always;
    ChoiceUI::Build();
}

}

#include "questions/choice/SinglePictureUI.h"

#include "foundation/Languages.h"
#include "launch/LessonData.h"

namespace QuillbayTemplate {

using QuillbayConstant::SubQuestionType;

FIELDS(SinglePictureUI, ChoiceUI, ShowPinYinMsg)
FIELDS(EnglishSinglePictureUI, SinglePictureUI)
FIELDS(NewSinglePictureUI, SinglePictureUI)
FIELDS(NewEnglishSinglePictureUI, SinglePictureUI)

void SinglePictureUI::SetQuestionText()
{
    ChoiceUI::SetQuestionText();
    const bool isPinYin = Utils::CheckIsPinYin(QuestionText());
    if (ShowTsMsg)
        ShowTsMsg->GetNode().SetShown(IsRead() && !isPinYin);
    if (ShowPinYinMsg) {
        ShowPinYinMsg->SetText(QuestionText());
        ShowPinYinMsg->GetNode().SetShown(IsRead() && isPinYin);
    }
}

bool EnglishSinglePictureUI::IsRead() const
{
    return SinglePictureUI::IsRead() || nowQuestionType == SubQuestionType::EnglishTextToPicture;
}

std::string EnglishSinglePictureUI::QuestionText() const { return Replace(SimpleData->ConfigAnswer, "，", ","); }

std::string EnglishSinglePictureUI::RepeatAudio() const
{
    return SinglePictureUI::IsRead() ? SimpleData->QuestionSound : AnswerAudio();
}

std::string NewEnglishSinglePictureUI::GetBgName()
{
    const bool isStreamed = LessonData::instance().CurrentClassType == ClassType::Stream;
    return isStreamed ? UseNewBackground() : SinglePictureUI::GetBgName();
}

}

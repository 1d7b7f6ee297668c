#pragma once
#include "questions/choice/ChoiceUI.h"

namespace QuillbayTemplate {

// Which picture is it? The word is heard, or it is read, in characters or in pinyin.
class SinglePictureUI : public ChoiceUI {
    HAS_FIELDS
public:
    Ptr<Text> ShowPinYinMsg;

protected:
    bool IsRead() const override { return nowQuestionType == QuillbayConstant::SubQuestionType::TextToPicture; }
    void SetQuestionText() override;
};

class EnglishSinglePictureUI : public SinglePictureUI {
    HAS_FIELDS
protected:
    bool IsRead() const override;
    std::string QuestionText() const override;
    void SetQuestionText() override { ChoiceUI::SetQuestionText(); }
    std::string RepeatAudio() const override;
};

// With the current background.
class NewSinglePictureUI : public SinglePictureUI {
    HAS_FIELDS
public:
    std::string GetBgName() override { return UseNewBackground(); }
};

// Always heard.
class NewEnglishSinglePictureUI : public SinglePictureUI {
    HAS_FIELDS
public:
    std::string GetBgName() override;

protected:
    bool IsRead() const override { return false; }
};

}

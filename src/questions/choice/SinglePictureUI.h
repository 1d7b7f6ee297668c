#pragma once
#include "questions/choice/ChoiceUI.h"

namespace QuillbayTemplate {

// Which picture is it? One screen asks in two ways, as the question's panel type says: the word is heard, or it is
// read. It sets text, sounds and sound button by itself.
class SinglePictureUI : public ChoiceUI {
    HAS_FIELDS
public:
    ToRead read = ToRead::Answer; // where it is read

protected:
    void Build() override;
    virtual bool IsRead(QuillbayConstant::SubQuestionType panelType) const;
};

class EnglishSinglePictureUI : public SinglePictureUI {
    HAS_FIELDS
protected:
    bool IsRead(QuillbayConstant::SubQuestionType panelType) const override;
};

}

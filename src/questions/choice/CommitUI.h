#pragma once
#include "questions/choice/ChoiceUI.h"

namespace engine {
class Button;
}

namespace QuillbayTemplate {

// A tap chooses an option and lets it be heard; a button has it judged.
class CommitUI : public ChoiceUI {
    HAS_FIELDS
public:
    Ptr<Button> CommitBtn;

    void SetSoundBtEvent() override;

protected:
    void Build() override;
    void OnTap(Ptr<OptionCard> card) override;
    Task<> OnWrong(Ptr<OptionCard> card) override;

private:
    void OnCommitBtn();
};

}

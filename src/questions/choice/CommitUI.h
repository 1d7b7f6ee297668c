#pragma once
#include "questions/choice/ChoiceUI.h"

namespace QuillbayTemplate {

// A tap chooses an option and lets it be heard; a button has it judged.
class CommitUI : public ChoiceUI {
    HAS_FIELDS
public:
    void SetSoundBtEvent() override;
    void SetCommitBtnState() override; // it waits for a choice

protected:
    void Build() override;
    void OnTap(Ptr<OptionCard> card) override;
    Task<> OnWrong(Ptr<OptionCard> card) override;
};

}

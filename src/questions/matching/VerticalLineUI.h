#pragma once
#include "questions/matching/HandInButton.h"
#include "questions/matching/JoinUI.h"

namespace QuillbayTemplate {

// The halves of sentences are joined as the pupil likes, and joined anew. When all are, a button hands the answer in.
class VerticalLineUI : public JoinUI, public HandsIn {
    HAS_FIELDS
public:
    Ptr<HandInButton> NextQuestionBtn;

    VerticalLineUI() { SetUseProgress(false); }
    bool IsAnswered() const override; // all are joined
    void WriteDown(ConfirmLogic& logic) const override;

protected:
    void Build() override;
    Sides Deal() override;
    bool CanTake(const LineCard&) const override { return true; }
    void Join(Ptr<LineCard> first, Ptr<LineCard> second) override;
};

}

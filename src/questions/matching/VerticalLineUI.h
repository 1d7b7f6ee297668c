#pragma once
#include "questions/matching/JoinUI.h"

namespace QuillbayTemplate {

class ConfirmLogic;

// The halves of sentences are joined as the pupil likes, and joined anew. When all are, a button hands the answer in.
class VerticalLineUI : public JoinUI {
    HAS_FIELDS
public:
    Ptr<Button> NextQuestionBtn;

    VerticalLineUI() { SetUseProgress(false); }

protected:
    void Build() override;
    Sides Deal() override;
    bool CanTake(const LineCard&) const override { return true; }
    void Join(Ptr<LineCard> first, Ptr<LineCard> second) override;

private:
    bool AllAreJoined() const;
    void OnNextQuestionBtn();
    void WriteDown(ConfirmLogic& logic) const;
};

}

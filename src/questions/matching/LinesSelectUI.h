#pragma once
#include "questions/matching/JoinUI.h"

namespace QuillbayTemplate {

class PairLogic;

// What belongs together is joined; each line is judged at once.
class LinesSelectUI : public JoinUI {
    HAS_FIELDS
public:
    PairLogic& Logic() const;
    void OnAnswerEnd() override;

protected:
    void Build() override;
    Sides Deal() override;
    bool CanTake(const LineCard& card) const override;
    void Join(Ptr<LineCard> first, Ptr<LineCard> second) override;
};

}

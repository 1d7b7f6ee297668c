#pragma once
#include "lesson/SimpleBaseLogic.h"

namespace QuillbayTemplate {

// Counts what the pupil tries at a question, and how often it is wrong. Stars and reports follow from that; a kind of
// question adds what it tells besides.
class CountingLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override; // from 0, and with a new screen
    int CalculateStarNum() override; // one less for each mistake, and at least one
    int GetClickNum() override { return SelectNum; }
    int GetWrongNum() override { return _wrongNumber; }
    Map<std::string, std::string> GetSimpleExtra() override;
    std::vector<bool> GetQuestionResult() override { return { _wrongNumber == 0 }; }

    virtual void ResetCheckData() { SelectNum = _wrongNumber = 0; }

protected:
    bool Count(bool isRight);

    int starsUntried = 0; // of a question at which nothing was tried
    int SelectNum = 0, _wrongNumber = 0; // since the question started
};

}

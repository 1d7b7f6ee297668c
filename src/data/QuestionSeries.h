#pragma once
#include "data/DataBase.h"

namespace QuillbayTemplate {

// An entry of several questions, an activity or a game, that is being played, and how far.
struct QuestionSeries : DataBase {
    HAS_FIELDS
    int NowIndex = -1; // of its current question; below 0: none yet

    virtual Shared<DataBase> Entry() const = 0;

    // Below 0 it is the current one.
    Shared<DataSimple> GetSimpleData(int index) override;
    List<Shared<DataSimple>> GetQuestionList() override;
    std::string GetBgName() const override;
};

}

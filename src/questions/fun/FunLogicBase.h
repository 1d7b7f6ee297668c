#pragma once
#include "data/FunData.h"
#include "lesson/SeriesLogic.h"

namespace QuillbayTemplate {

class SimpleBaseLogic;

// Goes through the questions of a fun activity. Each one is started, and reported, by a logic for its own kind: the
// first question's serves them all.
class FunLogicBase : public SeriesLogic {
    HAS_FIELDS
public:
    Shared<DataFunBase> CurrentData;
    Shared<QuillbayTemplate::FunDataContainer> FunDataContainer; // a new one each time it starts

    void StartNextQuestion() override;
    List<Resource> GetResourcesDataList() override;

protected:
    Shared<QuestionSeries> Begin(Shared<DataBase> entry) override;

private:
    Ptr<SimpleBaseLogic> _secondUiLogic;
};

class FunLeadingEduLogic : public FunLogicBase {
    HAS_FIELDS
public:
    int CalculateStarNum() override { return 3; } // whoever takes part gets all
};

// Nothing is asked between the parts of a song, so they need no logic of their own.
class FunSingLogic : public FunLogicBase {
    HAS_FIELDS
public:
    void StartNextQuestion() override { OpenUI(FunDataContainer); }
};

}

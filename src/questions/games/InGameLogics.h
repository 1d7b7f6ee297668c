#pragma once
#include "lesson/SingleLogic.h"
#include "questions/games/PlacedInGame.h"
#include "questions/reading/ReadFollowLogic.h"

namespace QuillbayTemplate {

// For a question that a game asks on its own screen: no other one opens.
template<class Logic>
class InGame : public PlacedInGame<Logic> {
public:
    void OpenUI(Shared<DataBase> data) override; // nothing, unless the question stands in the lesson without a game
};

// Every choice is reported, the wrong ones, too.
class GameSingleLogic : public InGame<SingleLogic> {
    HAS_FIELDS
public:
    bool CheckResult(Shared<OptionData> optionData) override;
    int GetStarNum() override { return GetIsRight() == "1" ? 3 : 1; }
};

class GameReadFollowLogic : public InGame<ReadFollowLogic> {
    HAS_FIELDS
public:
    static Ptr<ReadFollowLogic> Start(
        Shared<DataSimple> question, Ptr<QuestionLogicBase> game = {}); // knows its place there

    std::string GetIsRight() override { return GetScore() >= 70 ? "1" : "0"; }
    Shared<ReportPreviewData> GetReportPreviewData() override;
};

}

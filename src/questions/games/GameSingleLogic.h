#pragma once
#include "data/QuestionSeries.h"
#include "lesson/SingleLogic.h"

namespace QuillbayTemplate {

// For a question that a game asks on its own screen: no other one opens, and the reports tell its place in the game.
template<class Logic>
class InGame : public Logic {
public:
    int NowAnswerIndex = 0;
    bool QGroupIsFinish = false; // it is the last one

    void SetPlace(QuestionSeries& game)
    {
        NowAnswerIndex = game.NowIndex;
        QGroupIsFinish = NowAnswerIndex + 1 == int(game.GetQuestionList().size());
    }
    void OpenUI(Shared<DataBase>) override { }
    int GetSubQIndex() override { return NowAnswerIndex; }
    bool GetSubQFinish() override { return QGroupIsFinish; }
};

// Every choice is reported, the wrong ones, too.
class GameSingleLogic : public InGame<SingleLogic> {
    HAS_FIELDS
public:
    bool CheckResult(Shared<OptionData> optionData) override;
    std::string GetIsRight() override { return _curSelectOption && _curSelectOption->IsAnswer ? "1" : "0"; }
    int GetStarNum() override { return GetIsRight() == "1" ? 3 : 1; }
};

}

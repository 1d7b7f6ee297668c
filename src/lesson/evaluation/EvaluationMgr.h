#pragma once
#include "data/EvaluationData.h"
#include "data/QuestionsResultData.h"
#include "foundation/gearlib/Singleton.h"

#include <map>

namespace QuillbayTemplate {

class QuestionLogicBase;

// Where an evaluation goes on: at another question, not at all, or simply with the next one.
struct EvaluationWay {
    Shared<QuillAIContainer> group; // the lesson of a node
    int question = 0; // the entry in that lesson
    bool isOver = false;
};

// An evaluation is a tree of small lessons. Its rules look at what the pupil tried first, and tell which one comes
// next.
class EvaluationMgr : public GearLib::Singleton<EvaluationMgr> {
public:
    Shared<QuillbayTemplate::TreeNodeList> TreeNodeList; // none until there is an evaluation
    int hasGuidePage = 1;
    Shared<QuillbayTemplate::GuidePageConfig> GuidePageConfig;
    QuillbayTemplate::EvaRemoteData EvaRemoteData;
    int64_t NowUseTreeId = 0; // the node that is played
    Map<int64_t, int> EvaScoreRate; // how many of a node's questions were right, in percent
    List<QuestionsResultData> QuestionsResults;
    QuillbayConstant::EvaAnswerQuestionType AnswerQuestionType {};
    Shared<EvaluationResult> JumpResult; // the one that was reached

    // Takes over an evaluation as the server describes it. False for any other text; everything stays then.
    bool SetDataConfig(std::string_view json, std::string_view file = "the evaluation");
    bool CanBePlayed() const; // any of its nodes
    bool IsDecidedByAnswers() const; // what comes next, or what comes out
    Shared<QuillAIContainer> Begin(); // with the first node, and without results
    Shared<QuillAIContainer> BeginFixing(); // with the questions that went wrong; null when none did

    EvaluationWay AfterQuestion(const Shared<DataBase>& question, QuestionLogicBase& logic);
    EvaluationWay AfterSkipped(DataBase& question); // nobody could answer it: it counts as the others went
    EvaluationWay AfterNode();

    // Of the current node, unless another one is named; null where there is none.
    Shared<QuillAIContainer> NowUseQuillAiContainer() const;
    Shared<TreeItemData> GetTreeItemData() const;
    Shared<MultipathConfig> GetNowJumpData() const;
    Shared<JumpQuestionDataBase> NowJumpQuestionDataByQNum(int qNum) const;
    Map<int, std::vector<bool>> GetNowJQuestionScores() const; // by question number
    int GetScoreRateByTreeId(int64_t treeId) const { return EvaScoreRate.ValueOr(treeId, -1); }
    Shared<EvaluationResult> GetEvaluationResultById(int id) const;
    double TotalQuestionTime() const; // in seconds

private:
    void Count(int question, std::vector<bool> results); // in the current node
    void CountSkipped();
    EvaluationWay Find(int64_t node, int question); // or a later one of it; nowhere after too many visits
    EvaluationWay GoTo(int64_t node, int question = 0);
    EvaluationWay GoToNext(); // of nodes that come one after the other
    EvaluationWay GoToPlayable(); // to any question that can be shown, best in the same node
    EvaluationWay FollowRule(int question, int choice);
    EvaluationWay Follow(const Shared<JumpWay>& way);
    int ShareRight() const; // in the current node, or else so far, in percent
    int ShareExpected() const;
    int ShareOfAll() const;

    bool isInOrder = false; // its nodes come one after the other
    int score = 0; // in the current node
    List<int> skipped; // in the current node, by question number
    int skippedSoFar = 0; // in all nodes
    std::map<std::pair<int64_t, int>, int> visits; // by node and entry
};

}

#include "lesson/evaluation/EvaluationMgr.h"

#include "engine/core/Log.h"
#include "launch/LessonData.h"
#include "lesson/QuestionLogicBase.h"

#include <numeric>

namespace QuillbayTemplate {

using QuillbayConstant::EvaAnswerQuestionType;

// ---- What the server describes

static Shared<TreeItemData> Describe(const QuesionTreeData& node)
{
    const auto item = std::make_shared<TreeItemData>();
    item->id = *node.id;
    item->pid = node.pid.value_or(0);
    item->name = node.name;
    item->questionModel = node.questionModel.value_or(0);
    item->sortNum = node.sortNum.value_or(0);
    item->levelNum = node.levelNum;
    return item;
}

bool EvaluationMgr::SetDataConfig(std::string_view json, std::string_view file)
{
    const auto evaluation = ReadRecord<EvaluationRemoteData>(json, file);
    if (!evaluation)
        return false;
    if (evaluation->pathTree.empty()) { // without groups, its questions are one
        const auto all = ReadRecord<QuesionTreeData>(json, file);
        if (all->questionDataResources.empty())
            return false;
        all->id = 0;
        evaluation->pathTree.push_back(all);
    }
    EvaRemoteData = *ReadRecord<QuillbayTemplate::EvaRemoteData>(json, file);
    hasGuidePage = evaluation->hasGuidePage.value_or(1);
    GuidePageConfig = evaluation->guidePageConfig;

    RemoteDataMgr& remote = RemoteDataMgr::instance(); // where questions look for their scenes
    remote.SetDataConfig(json);
    if (remote.GetText("langType").empty() && !remote.GetText("businessLanguage").empty())
        LessonData::instance().BusinessLanguage = LessonData::Language(EvaRemoteData.businessLanguage);
    for (const Shared<ResSingleSceneData>& scene : evaluation->sceneInfo) {
        if (scene)
            remote.sceneInfos[scene->id] = scene;
    }

    TreeNodeList = std::make_shared<QuillbayTemplate::TreeNodeList>();
    TreeNodeList->EvaluationResult = evaluation->evaluationResult;
    for (const Shared<QuesionTreeData>& node : evaluation->pathTree) {
        if (!node || !node->id) {
            Log::Error(Format("the evaluation's node \"{0}\" has no id and is left out", node ? node->name : ""));
            continue;
        }
        TreeNodeList->TreeItemDataList.push_back(Describe(*node));
        TreeNodeList->TreeNodeDic[*node->id] = RemoteDataMgr::CreateLesson(node->questionDataResources);
        if (node->multipathConfig)
            TreeNodeList->JumpQuestionDic[*node->id] = node->multipathConfig;
    }
    isInOrder = !evaluation->isMultipath.value_or(!TreeNodeList->JumpQuestionDic.empty());
    if (isInOrder) {
        std::multimap<int, Shared<TreeItemData>> nodes;
        for (const Shared<TreeItemData>& node : std::exchange(TreeNodeList->TreeItemDataList, {}))
            nodes.emplace(node->sortNum, node);
        for (const auto& [place, node] : nodes)
            TreeNodeList->TreeItemDataList.push_back(node);
    }
    Begin();
    return true;
}

Shared<QuillAIContainer> EvaluationMgr::Begin()
{
    EvaScoreRate.Clear();
    QuestionsResults.clear();
    skippedSoFar = 0;
    AnswerQuestionType = EvaAnswerQuestionType::NormalQuestion;
    JumpResult = nullptr;
    visits.clear();
    if (!TreeNodeList || TreeNodeList->TreeItemDataList.empty())
        return nullptr;
    if (IsDecidedByAnswers()) // only what is left out on the pupil's own way counts
        LessonData::instance().HasSkippedQuestions = false;
    TreeNodeList->TreeNodeQuestionScoreDic.Clear();
    const List<Shared<TreeItemData>>& nodes = TreeNodeList->TreeItemDataList;
    const auto hasNoParent = [this](const auto& node) { return !TreeNodeList->TreeNodeDic.Contains(node->pid); };
    const auto first = std::find_if(nodes.begin(), nodes.end(), hasNoParent);
    return GoTo((first == nodes.end() ? nodes.front() : *first)->id).group;
}

Shared<QuillAIContainer> EvaluationMgr::BeginFixing()
{
    const auto mistakes = std::make_shared<QuillAIContainer>();
    for (const QuestionsResultData& result : QuestionsResults) {
        if (!result.IsWrong())
            continue;
        mistakes->WorkList.push_back(std::make_shared<QuillAIBase>());
        mistakes->WorkList.back()->Data = result.Data;
    }
    if (mistakes->WorkList.empty())
        return nullptr;
    AnswerQuestionType = EvaAnswerQuestionType::FixQuestion;
    return mistakes;
}

// ---- Where it goes on

static bool AllRight(const std::vector<bool>& results)
{
    return std::find(results.begin(), results.end(), false) == results.end();
}

static int PercentRight(const Map<int, std::vector<bool>>& questions)
{
    const auto isRight = [](const auto& question) { return AllRight(question.second); };
    return int(100 * std::count_if(questions.begin(), questions.end(), isRight) / questions.size());
}

void EvaluationMgr::Count(int question, std::vector<bool> results)
{
    if (const auto points = NowJumpQuestionDataByQNum(question).As<JumpScoreNum>())
        score += AllRight(results) ? points->correctScore : points->errorScore;
    TreeNodeList->TreeNodeQuestionScoreDic[NowUseTreeId][question] = std::move(results);
    EvaScoreRate[NowUseTreeId] = PercentRight(GetNowJQuestionScores());
}

EvaluationWay EvaluationMgr::AfterQuestion(const Shared<DataBase>& question, QuestionLogicBase& logic)
{
    if (!TreeNodeList)
        return {};
    AnsweredQuestionData answer {
        .SubmitVal = logic.GetFirstAnswers(), .Results = logic.GetFirstResults(), .GameTime = logic.GetGameTime()
    };
    if (const auto simple = question->CurrentQuestion())
        answer.RightContent = logic.GetRightAnswers(*simple);
    if (logic.GetReportReadNum())
        answer.ReadScore = logic.GetScore();
    if (AnswerQuestionType == EvaAnswerQuestionType::FixQuestion) {
        for (QuestionsResultData& result : QuestionsResults) {
            if (result.Data == question)
                result = { question, answer, result.Index };
        }
        return {};
    }
    const QuestionsResultData& result = QuestionsResults.emplace_back(question, answer, int(QuestionsResults.size()));
    Count(question->questionNum, result.IsRights);
    return FollowRule(question->questionNum, logic.GetFirstChoice());
}

EvaluationWay EvaluationMgr::FollowRule(int question, int choice)
{
    const Shared<JumpQuestionDataBase> rule = NowJumpQuestionDataByQNum(question);
    if (const auto target = rule.As<QuillbayTemplate::JumpResult>())
        return Follow(target->jumpWay);
    if (const auto targets = rule.As<JumpToOptionNext>()) {
        for (const Shared<OptionJumpData>& target : targets->option) {
            if (target->optionNum == choice)
                return Follow(target->jumpWay);
        }
        return Follow(nullptr);
    }
    return {};
}

// A range may be open at either end.
template<class Range>
static bool Holds(const Range& range, int score)
{
    return score >= range.minVal.value_or(score) && score <= range.maxVal.value_or(score);
}

// Without points, a score is how many questions were right, in percent.
static bool GivesPoints(const Shared<MultipathConfig>& rules)
{
    const auto givesPoints = [](const Shared<JumpQuestionDataBase>& rule) {
        const auto points = rule.As<JumpScoreNum>();
        return points && (points->correctScore || points->errorScore);
    };
    return rules && std::any_of(rules->questions.begin(), rules->questions.end(), givesPoints);
}

EvaluationWay EvaluationMgr::AfterNode()
{
    const bool isEmpty = !TreeNodeList || TreeNodeList->TreeNodeDic.empty();
    if (isEmpty || AnswerQuestionType == EvaAnswerQuestionType::FixQuestion) // the result stays
        return { .isOver = true };
    CountSkipped();
    const Shared<MultipathConfig> rules = GetNowJumpData();
    const bool hasPoints = GivesPoints(rules);
    for (const Shared<JumpResultData>& range : rules ? rules->results : List<Shared<JumpResultData>>()) {
        if (!Holds(*range, hasPoints ? score : ShareRight()))
            continue;
        const EvaluationWay way = Follow(range->jumpWay);
        if (way.group || way.isOver)
            return way;
        break;
    }
    if (isInOrder) {
        if (const EvaluationWay next = GoToNext(); next.group)
            return next;
    }
    if (QuestionsResults.empty()) {
        if (const EvaluationWay next = GoToPlayable(); next.group)
            return next;
    }
    // Of the last node; without points, of all questions.
    const int reached = hasPoints ? score : ShareOfAll();
    for (const Shared<EvaluationResult>& result : TreeNodeList->EvaluationResult) {
        if ((result->minVal || result->maxVal) && Holds(*result, reached)) {
            JumpResult = result;
            break;
        }
    }
    return { .isOver = true };
}

EvaluationWay EvaluationMgr::Find(int64_t node, int question)
{
    constexpr int mostVisits = 5; // to try again is fine, but rules may also lead round for ever
    const Shared<QuillAIContainer> group = TreeNodeList->TreeNodeDic.ValueOr(node);
    if (!group)
        return {};
    const auto& entries = group->WorkList;
    const auto isThere = [=](const Shared<QuillAIBase>& entry) { return entry->Data->questionNum >= question; };
    const auto found = std::find_if(entries.begin(), entries.end(), isThere);
    const int entry = int(found - entries.begin());
    if ((question && found == entries.end()) || ++visits[{ node, entry }] > mostVisits)
        return {};
    return { group, entry };
}

EvaluationWay EvaluationMgr::GoTo(int64_t node, int question)
{
    const EvaluationWay way = Find(node, question);
    if (way.group) {
        NowUseTreeId = node;
        score = 0;
        skipped.clear();
    }
    return way;
}

EvaluationWay EvaluationMgr::GoToNext()
{
    const List<Shared<TreeItemData>>& nodes = TreeNodeList->TreeItemDataList;
    for (int i = nodes.IndexOf(GetTreeItemData()) + 1; i < int(nodes.size()); ++i) {
        if (const EvaluationWay way = GoTo(nodes[i]->id); way.group)
            return way;
    }
    return {};
}

// The number of a question in its node; 0 when it isn't there.
static int NumberOf(int64_t questionId, const Shared<QuillAIContainer>& node)
{
    for (const Shared<QuillAIBase>& entry : node ? node->WorkList : List<Shared<QuillAIBase>>()) {
        const Shared<DataSimple> question = entry->Data->CurrentQuestion();
        if (question && question->QId == questionId)
            return entry->Data->questionNum;
    }
    return 0;
}

// What a rule doesn't name is absent, or 0.
EvaluationWay EvaluationMgr::Follow(const Shared<JumpWay>& way)
{
    const JumpWay to = way ? *way : JumpWay();
    if (const auto result = to.resultId ? GetEvaluationResultById(*to.resultId) : nullptr) {
        if (QuestionsResults.empty()) // for no answer there is no result
            return {};
        JumpResult = result;
        return { .isOver = true };
    }
    const int64_t other = to.multipathId.value_or(0), node = other ? other : NowUseTreeId;
    int number = to.questionNum.value_or(0);
    if (!number && to.questionId.value_or(0))
        number = NumberOf(*to.questionId, TreeNodeList->TreeNodeDic.ValueOr(node));
    if (other || number) {
        if (const EvaluationWay found = other ? GoTo(node, number) : Find(node, number); found.group)
            return found;
    }
    Log::Error(Format("the evaluation's node {0} has a rule that leads nowhere", NowUseTreeId));
    return {};
}

// ---- What is left out
//
// A question that nobody could answer counts as the pupil's others in its node went, or else as those so far. The best
// is expected of whom nothing is known, and of whoever is to try again, who would get there in the end.

// The place of a right or wrong option, as GetFirstChoice tells it.
static int FindOption(DataBase& question, bool isRight)
{
    const Shared<DataSimple> record = question.CurrentQuestion();
    const List<Shared<OptionData>> options = record ? record->GetOptionList() : List<Shared<OptionData>>();
    const auto isWanted = [isRight](const auto& option) { return option->IsAnswer == isRight; };
    const auto found = std::find_if(options.begin(), options.end(), isWanted);
    return found != options.end() ? int(found - options.begin()) + 1 : isRight ? 1 : 2;
}

EvaluationWay EvaluationMgr::AfterSkipped(DataBase& question)
{
    if (!TreeNodeList || AnswerQuestionType == EvaAnswerQuestionType::FixQuestion)
        return {};
    skipped.push_back(question.questionNum);
    ++skippedSoFar;
    return FollowRule(question.questionNum, FindOption(question, ShareExpected() >= 50));
}

void EvaluationMgr::CountSkipped()
{
    const int share = ShareExpected();
    int sum = 50; // half a question is a right one
    for (const int question : std::exchange(skipped, {})) {
        sum = sum % 100 + share;
        Count(question, { sum >= 100 });
    }
}

int EvaluationMgr::ShareRight() const
{
    const int* inNode = EvaScoreRate.Find(NowUseTreeId);
    return inNode ? *inNode : ShareOfAll();
}

int EvaluationMgr::ShareExpected() const
{
    const auto isAgain = [this](const auto& visit) { return visit.first.first == NowUseTreeId && visit.second > 1; };
    return std::any_of(visits.begin(), visits.end(), isAgain) ? 100 : ShareRight();
}

int EvaluationMgr::ShareOfAll() const
{
    if (QuestionsResults.empty())
        return 100;
    const auto isWrong = [](const QuestionsResultData& question) { return question.IsWrong(); };
    const int answered = int(QuestionsResults.size()), all = answered + skippedSoFar;
    const int wrong = int(std::count_if(QuestionsResults.begin(), QuestionsResults.end(), isWrong));
    const int wrongOfAll = (2 * wrong * all + answered - 1) / (2 * answered); // half a question is a right one
    return 100 - 100 * wrongOfAll / all;
}

// The number of the first question that a logic plays; 0 when there is none.
static int FindPlayable(const QuillAIContainer& node)
{
    const auto hasLogic = [](const Shared<QuillAIBase>& entry) { return bool(entry->Data->LogicBase); };
    const auto found = std::find_if(node.WorkList.begin(), node.WorkList.end(), hasLogic);
    return found == node.WorkList.end() ? 0 : (*found)->Data->questionNum;
}

static bool IsPlayable(QuillAIContainer& node)
{
    ConfigParse::ParseAiContainer(node);
    return FindPlayable(node) != 0;
}

bool EvaluationMgr::CanBePlayed() const
{
    if (!TreeNodeList)
        return false;
    const auto& nodes = TreeNodeList->TreeNodeDic;
    return std::any_of(nodes.begin(), nodes.end(), [](const auto& node) { return IsPlayable(*node.second); });
}

EvaluationWay EvaluationMgr::GoToPlayable()
{
    if (const int passedOver = FindPlayable(*TreeNodeList->TreeNodeDic[NowUseTreeId])) {
        if (const EvaluationWay way = Find(NowUseTreeId, passedOver); way.group)
            return way;
    }
    for (const Shared<TreeItemData>& node : TreeNodeList->TreeItemDataList) {
        QuillAIContainer& group = *TreeNodeList->TreeNodeDic[node->id];
        if (node->id == NowUseTreeId || !IsPlayable(group))
            continue;
        EvaluationWay way = GoTo(node->id);
        if (!way.group) // what is lost at its beginning leads away each time
            way = GoTo(node->id, FindPlayable(group));
        if (way.group)
            return way;
    }
    return {};
}

// ---- Looking up

bool EvaluationMgr::IsDecidedByAnswers() const
{
    return TreeNodeList
        && (TreeNodeList->TreeNodeDic.size() > 1 || !TreeNodeList->JumpQuestionDic.empty()
            || !TreeNodeList->EvaluationResult.empty());
}

Shared<QuillAIContainer> EvaluationMgr::NowUseQuillAiContainer() const
{
    if (!TreeNodeList)
        return nullptr;
    const auto lesson = TreeNodeList->TreeNodeDic.ValueOr(NowUseTreeId);
    if (!lesson)
        Log::Error(Format("the evaluation has no node {0}", NowUseTreeId));
    return lesson;
}

// The first one whose number, which it need not have, is this.
template<class T, class Number, class Value>
static Shared<T> FindByNumber(const List<Shared<T>>& list, Number T::* number, Value value)
{
    const auto found
        = std::find_if(list.begin(), list.end(), [&](const auto& item) { return (*item).*number == value; });
    return found == list.end() ? nullptr : *found;
}

Shared<TreeItemData> EvaluationMgr::GetTreeItemData() const
{
    return TreeNodeList ? FindByNumber(TreeNodeList->TreeItemDataList, &TreeItemData::id, NowUseTreeId) : nullptr;
}

Shared<MultipathConfig> EvaluationMgr::GetNowJumpData() const
{
    return TreeNodeList ? TreeNodeList->JumpQuestionDic.ValueOr(NowUseTreeId) : nullptr;
}

Shared<JumpQuestionDataBase> EvaluationMgr::NowJumpQuestionDataByQNum(int qNum) const
{
    const Shared<MultipathConfig> rules = GetNowJumpData();
    return rules ? FindByNumber(rules->questions, &JumpQuestionDataBase::questionNum, qNum) : nullptr;
}

Map<int, std::vector<bool>> EvaluationMgr::GetNowJQuestionScores() const
{
    return TreeNodeList ? TreeNodeList->TreeNodeQuestionScoreDic.ValueOr(NowUseTreeId) : Map<int, std::vector<bool>>();
}

Shared<EvaluationResult> EvaluationMgr::GetEvaluationResultById(int id) const
{
    return TreeNodeList ? FindByNumber(TreeNodeList->EvaluationResult, &EvaluationResult::id, id) : nullptr;
}

double EvaluationMgr::TotalQuestionTime() const
{
    return std::accumulate(QuestionsResults.begin(), QuestionsResults.end(), 0.0,
        [](double time, const QuestionsResultData& question) { return time + question.Duration; });
}

}

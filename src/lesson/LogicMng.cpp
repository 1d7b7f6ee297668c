#include "lesson/LogicMng.h"

#include "bundles/WebGLBundleManager.h"
#include "data/GameData.h"
#include "data/QuestionSeries.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "lesson/evaluation/GuideUIMgr.h"
#include "reporting/DataReportManager.h"
#include "reporting/DotReport.h"
#include "reporting/PreviewReport.h"
#include "reporting/QuestionReport.h"
#include "reporting/ReportedLesson.h"
#include "resources/LangManager.h"
#include "screens/SoundManager.h"
#include "screens/dialogs/AlertDialog.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

static CourseType Course() { return Launch().courseType; }

// ---- The lesson

void LogicMng::Init()
{
    ConfigParse::FindLogic = On(this, [this](const std::string& name) {
        const Ptr<QuestionLogicBase> logic = FindLogic(name);
        if (!logic)
            Log::Error(Format("nothing plays questions for \"{0}\": they are left out", name));
        return logic;
    });
    KiteResManager::GetCurrentFunData = Bind(this, &LogicMng::GetCurrentFunData);
    KiteResManager::GetFirstModeId = On(this, [this]() -> std::optional<int> {
        const auto first = (EntryAt(0) ? EntryAt(0)->Data : nullptr).As<DataSimple>();
        return first ? std::optional(first->ModeId) : std::nullopt;
    });
    WebGLBundleManager::GetCurrentData = Bind(this, &LogicMng::GetCurrentData);
    ReportedLesson::Now = Bind(this, &LogicMng::Report);
    for (const auto& [name, logic] : LogicContainer)
        logic->Init();
    LoadData();
}

Task<> LogicMng::LoadData()
{
    QuillDebug::Log("LoadData-----------------");
    LangManager::instance().LoadLangConfigFromResource();
    if (Course() == CourseType::Evaluation) {
        if (const Shared<QuillAIContainer> lesson = EvaluationMgr::instance().NowUseQuillAiContainer()) {
            ConfigParse::ParseAiContainer(*lesson);
            SetAiContainer(lesson);
        }
        if (EvaluationMgr::instance().IsDecidedByAnswers())
            _nowIndex = 0; // those of an earlier start are unknown here
        co_return;
    }
    const std::string textData = KiteResManager::Instance()->LoadConfig("Configs/JsonDataConfig");
    if (textData.empty())
        QuillDebug::LogError("string.IsNullOrEmpty(textData)  textData = ");
    else
        SetAiContainer(ConfigParse::ParseJson(textData));
}

// "U3L12Q5" is lesson 12.
static int LessonNumber(const std::string& courseName)
{
    const std::vector<std::string> parts = Split(courseName.substr(0, courseName.find('Q')), "L");
    int number = 0;
    if (parts.size() < 2 || !ParseValue(parts[1], number))
        QuillDebug::LogError(Format("no lesson number in the course name \"{0}\"", courseName));
    return number;
}

void LogicMng::SetAiContainer(Shared<QuillAIContainer> lesson)
{
    _aiContainerData = std::move(lesson);
    _courseNum = _aiContainerData->CourseName.empty() ? 0 : LessonNumber(_aiContainerData->CourseName);
}

Ptr<QuestionLogicBase> LogicMng::FindLogic(const std::string& name)
{
    const Own<QuestionLogicBase>* logic = LogicContainer.Find(name);
    return logic ? Ptr<QuestionLogicBase>(*logic) : nullptr;
}

// ---- Where it stands

Shared<QuillAIBase> LogicMng::EntryAt(int index) const
{
    return index >= 0 && index < questionsMax() ? _aiContainerData->WorkList[index] : nullptr;
}

Ptr<QuestionLogicBase> LogicMng::LogicAt(int index) const
{
    const Shared<QuillAIBase> entry = EntryAt(index);
    return entry && entry->Data ? entry->Data->LogicBase : nullptr;
}

Shared<QuillAIBase> LogicMng::GetCurrentData() const { return EntryAt(std::min(_nowIndex, questionsMax() - 1)); }

Shared<DataBase> LogicMng::GetNowUseDataBase() const
{
    const Shared<QuillAIBase> entry = EntryAt(_nowIndex);
    return entry ? entry->Data : nullptr;
}

KiteResManager::Mode LogicMng::GetCurrentFunData(bool tryGetEnd) const
{
    const Shared<QuillAIBase> entry = tryGetEnd ? GetCurrentData() : EntryAt(_nowIndex);
    if (!entry || !entry->Data)
        return {};
    const auto [id, name] = entry->Data->GetMode();
    return { id, name };
}

int LogicMng::GetQuestionNum() const { return QuestionNumAt(std::min(_nowIndex, questionsMax() - 1)); }

int LogicMng::QuestionNumAt(int index) const
{
    const Shared<QuillAIBase> entry = EntryAt(index);
    const Shared<DataBase> data = entry ? entry->Data : nullptr;
    const auto question = data.As<DataGameBase>() ? data->GetSimpleData(0) : data.As<DataSimple>();
    if (question && question->QId)
        return question->QNum;
    return _aiContainerData->CountQuestions(index + 1);
}

int LogicMng::IndexAfterQuestion(int questionNum) const
{
    int next = 0;
    for (int i = 0; i < questionsMax(); ++i) {
        const Shared<DataBase> data = EntryAt(i) ? EntryAt(i)->Data : nullptr;
        const Shared<DataSimple> question = data ? data->GetSimpleData(0) : nullptr;
        const bool isCounted = data.As<DataSimple>() || (question && question->QId); // a game without an id is not
        if (isCounted && QuestionNumAt(i) <= questionNum)
            next = i + 1;
    }
    return next;
}

static bool CountsInside() { return LessonData::instance().CurrentClassType == ClassType::PresetBundle; }

// A game or a film is one step, whatever is in it.
int LogicMng::CountSteps(int entries) const
{
    if (!CountsInside())
        return entries;
    int steps = _aiContainerData->CountQuestions(entries);
    for (int i = 0; i < entries; ++i) {
        const Shared<QuillAIBase> entry = EntryAt(i);
        steps += !(entry ? entry->Data : nullptr).As<DataSimple>();
    }
    return steps;
}

int LogicMng::GetQuestionProgressNum() const { return CountSteps(std::min(_nowIndex + 1, questionsMax())); }
int LogicMng::GetQuestionProgressMax() const { return CountSteps(questionsMax()); }

bool LogicMng::CanBePlayed() const
{
    for (int i = 0; i < questionsMax(); ++i) {
        if (LogicAt(i))
            return true;
    }
    return false;
}

ReportedLesson LogicMng::Report() const
{
    const EvaluationMgr& evaluation = EvaluationMgr::instance();
    const bool isFinished = IsLastQuestion() && !LessonData::instance().HasSkippedQuestions;
    return { _nowIndex, isFinished, GetQuestionNum(), _courseNum, GetCurrentData(),
        QuillbayConstant::EvaluationType(evaluation.EvaRemoteData.evaluationType), evaluation.AnswerQuestionType };
}

// ---- From question to question

void LogicMng::StartLesson()
{
    const EvaluationMgr& evaluation = EvaluationMgr::instance();
    if (Course() == CourseType::Evaluation && evaluation.GuidePageConfig && evaluation.hasGuidePage)
        UIHelp::OpenCommonUI(std::make_shared<UIOpenEventParams>(UIName::GuideUIMgr));
    if (!GuideUIMgr::Instance)
        StartFirstQuestion();
}

void LogicMng::StartFirstQuestion()
{
    QuillDebug::Log(Format("StartFirstQuestion======{0}", _nowIndex));
    _nowIndex = std::clamp(_nowIndex, 0, questionsMax()); // a host app may have named any
    DotReport::Instance().ReportData(ReportType::downLoadOver);
    DataReportManager::Instance().BeginQuestion();
    StartTime = Clock::Now();
    if (!CanBePlayed() && Course() != CourseType::Evaluation) { // which can go on without one of its groups
        QuillDebug::Log(Format(questionsMax() ? "return -> 222_aiContainerData.WorkList.Count={0}, _nowIndex = {1}"
                                              : "return -> 111_aiContainerData.WorkList.Count={0}",
            questionsMax(), _nowIndex));
        return LessonFailed();
    }
    if (_nowIndex < questionsMax() || !CanBePlayed())
        return StartFirstLogic();
    QuillDebug::Log(Format("return -> Count={0}，_nowIndex={1}", questionsMax(), _nowIndex));
    GameOverFunc(nullptr);
}

static void ReportSkipped(const Shared<QuillAIBase>& entry)
{
    const Shared<DataSimple> question = entry && entry->Data ? entry->Data->GetSimpleData(0) : nullptr;
    QuestionReport::ReportSkipped(question ? List<int64_t> { question->QId } : List<int64_t>());
}

void LogicMng::StartFirstLogic()
{
    if (Course() == CourseType::Preview) {
        QuillDebug::Log("埋点-- StartPreview");
        PreviewReport::ReportData(QuillbayConstant::PreviewEventName::StartPreview, PreviewDataBase());
    }
    StartFrom(_nowIndex);
}

void LogicMng::StartFrom(int index)
{
    _nowIndex = index;
    if (LogicAt(index))
        return StartLogic();
    --_nowIndex;
    StartNextQuestion();
}

// The next entry that a logic can play; the number of entries when there is none.
int LogicMng::GetValidNowIndex() const
{
    int index = _nowIndex + 1;
    for (; index < questionsMax() && !LogicAt(index); ++index)
        ReportSkipped(EntryAt(index));
    return index;
}

void LogicMng::StartLogic()
{
    ++turn;
    if (const Ptr<QuestionLogicBase> logic = LogicAt(_nowIndex))
        logic->StartLogic(EntryAt(_nowIndex)->Data);
    else
        GameOverFunc(nullptr);
}

void LogicMng::QuestionSuccessFunc()
{
    const Ptr<QuestionLogicBase> logic = LogicAt(_nowIndex);
    if (!logic)
        return QuillDebug::Log(Format("数组越界 _nowIndex={0}, Count = {1}", _nowIndex, questionsMax()));
    if (logic->IsNeedControl())
        return StartLogic();
    DotReport::Instance().ReportData(ReportType::doFirstQuestionOver);
    if (Course() == CourseType::Evaluation)
        Follow(EvaluationMgr::instance().AfterQuestion(GetNowUseDataBase(), *logic));
    else
        StartNextQuestion();
}

void LogicMng::Follow(const EvaluationWay& way)
{
    if (way.group && way.group == _aiContainerData)
        return StartFrom(way.question);
    if (way.group)
        return StartToNextGroup(way.group, way.question);
    if (!way.isOver)
        return StartNextQuestion();
    if (!CanBePlayed() && EvaluationMgr::instance().QuestionsResults.empty())
        return LessonFailed();
    const Shared<QuillAIBase> current = GetCurrentData();
    _nowIndex = questionsMax();
    GameOverFunc(current);
}

bool LogicMng::FollowSkipped(int index)
{
    const Shared<QuillAIBase> entry = Course() == CourseType::Evaluation ? EntryAt(index) : nullptr;
    const EvaluationWay way
        = entry && entry->Data ? EvaluationMgr::instance().AfterSkipped(*entry->Data) : EvaluationWay();
    if (way.group || way.isOver)
        Follow(way);
    return way.group || way.isOver;
}

void LogicMng::StartNextQuestion()
{
    const Shared<QuillAIBase> current = EntryAt(_nowIndex);
    const int before = std::exchange(_nowIndex, GetValidNowIndex());
    for (int skipped = before + 1; skipped < _nowIndex; ++skipped) {
        if (FollowSkipped(skipped))
            return;
    }
    if (_nowIndex < questionsMax())
        StartLogic();
    else if (Course() == CourseType::Evaluation)
        Follow(EvaluationMgr::instance().AfterNode());
    else if (CanBePlayed() || LessonData::instance().CurrentClassType == ClassType::PresetBundle)
        GameOverFunc(current);
    else // of what the server sent, nothing could be shown
        LessonFailed();
}

void LogicMng::SkipQuestion(const Shared<DataBase>& question)
{
    const Ptr<QuestionLogicBase> logic = LogicAt(_nowIndex);
    const auto series = question.As<QuestionSeries>();
    if (logic && GetNowUseDataBase() != (series ? series->Entry() : question)) {
        if (logic->IsNeedControl())
            return StartLogic();
    } else if (logic) {
        GetNowUseDataBase()->LogicBase = nullptr;
        ReportSkipped(EntryAt(_nowIndex));
        if (FollowSkipped(_nowIndex))
            return;
    }
    StartNextQuestion();
}

void LogicMng::StartToNextGroup(Shared<QuillAIContainer> aiContainer, int qNum)
{
    ConfigParse::ParseAiContainer(*aiContainer);
    SetAiContainer(std::move(aiContainer));
    _nowIndex = qNum;
    StartFirstQuestion();
}

void LogicMng::InitGameStartIndex(int index)
{
    QuillDebug::Log(Format("InitGameStartIndex======{0}", index));
    _nowIndex = index;
}

// ---- The end

void LogicMng::LessonFailed()
{
    Log::Error("the lesson has no question that can be played");
    LessonData::instance().CurrentStatus = ClassErrorStatus::ERR_TIP_LESSON_DATA_FAIL;
    if (Course() == CourseType::ClassIn) // the classroom decides what comes next
        return;
    UIHelp::OpenCommonUI(std::make_shared<OpenAlertDialogParams>(UIName::AlertDialog, label(LMap::TIPS),
        label(LMap::ERR_TIP_LESSON_DATA_FAIL), List<std::string>(), List<OpenAlertDialogParams::Reaction>(),
        UIName::NewHomeWorkBg));
}

void LogicMng::GameOverFunc(Shared<QuillAIBase> lastData)
{
    if (Course() == CourseType::ClassIn) // the classroom decides what comes next
        return;
    if (!lastData)
        lastData = EntryAt(questionsMax() - 1);
    SoundManager::Instance().StopQuestionSound();
    const std::string bgName = lastData && lastData->Data ? lastData->Data->GetBgName() : "";
    Send(KiteEventName::GameOver, std::make_shared<BaseEventParams>());
    const char* end = Course() == CourseType::Evaluation ? UIName::EvaResultUI : UIName::GameOverUI;
    UIHelp::OpenCommonUI(std::make_shared<OpenGameOverParams>(end, bgName.empty() ? "bg_0" : bgName));
    if (Course() == CourseType::Preview && CanBePlayed()) {
        QuillDebug::Log("埋点-- AllFinish");
        const Seconds duration = Clock::Now() - StartTime;
        PreviewReport::ReportData(QuillbayConstant::PreviewEventName::AllFinish, AllFinish(int(duration.count())));
    }
    QuillDebug::LogWarning("游戏结束");
}

void LogicMng::RestartQuestion()
{
    _nowIndex = 0;
    DataReportManager::Instance().Clear();
    const bool isEvaluation = Course() == CourseType::Evaluation;
    if (const Shared<QuillAIContainer> first = isEvaluation ? EvaluationMgr::instance().Begin() : nullptr)
        return StartToNextGroup(first, 0);
    StartFirstQuestion();
}

}

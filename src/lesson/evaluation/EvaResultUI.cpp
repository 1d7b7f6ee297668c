#include "lesson/evaluation/EvaResultUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "lesson/LogicMng.h"
#include "lesson/evaluation/AnswerViews.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "lesson/evaluation/QuestionResultItem.h"
#include "reporting/DataReportManager.h"
#include "reporting/DotReport.h"
#include "resources/KiteResManager.h"
#include "resources/LangManager.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(EvaResultUI, UIWindowSnd, Title, Info, GradingPanel, HSKPanel, OtherPanel, ShowCorseStage, ShowMsg, ShowRightMsg,
    ShowErrorMsg, ParentTransform, ResultItem, Information, FixQuestionBtn, FixQuestionBtnMsg, RestarQuestionBtn,
    RestarQuestionBtnMsg)

Ptr<EvaResultUI> EvaResultUI::Instance;

void EvaResultUI::InitUI(EventParams data)
{
    UIWindowSnd::InitUI(data);
    Instance = this;
    ResultData = EvaluationMgr::instance().JumpResult;
    ShowResult();
    ShowQuestions();
    FixQuestionBtnMsg->SetText(label(LMap::FIX_QUESTIONS));
    FixQuestionBtn->click.Set(Bind(this, &EvaResultUI::FixQuestions));
    RestarQuestionBtnMsg->SetText(label(LMap::START_AGAIN));
    RestarQuestionBtn->click.Set(Bind(this, &EvaResultUI::Restart));
    FadeInWithPictures(&GetNode(), Ct());
    SoundManager::Instance().PlayUISound("gameOver");
    DataReportManager::Instance().CompleteQuestion();
}

void EvaResultUI::WhenDisabled()
{
    UIWindowSnd::WhenDisabled();
    KiteResManager::ReleaseAll(this);
}

void EvaResultUI::ShowResult()
{
    using QuillbayConstant::EvaluationType;
    const EvaluationMgr& evaluation = EvaluationMgr::instance();
    const List<QuestionsResultData>& questions = evaluation.QuestionsResults;
    const int wrong
        = int(std::count_if(questions.begin(), questions.end(), std::mem_fn(&QuestionsResultData::IsWrong)));
    const int right = int(questions.size()) - wrong;
    FixQuestionBtn->GetNode().SetShown(wrong > 0);
    ShowRightMsg->SetText(ToText(right));
    ShowErrorMsg->SetText(ToText(wrong));

    const EvaluationResult none, &result = ResultData ? *ResultData : none;
    ShowWords(Title, result.resultName);
    ShowWords(Info, result.resultText);
    const auto kind = EvaluationType(evaluation.EvaRemoteData.evaluationType);
    const bool isGrading = kind == EvaluationType::EvaluationGrading && !result.courseName.empty();
    const bool isHsk = kind == EvaluationType::EvaluationHSk;
    GradingPanel->SetShown(isGrading);
    HSKPanel->SetShown(isHsk);
    OtherPanel->SetShown(!isGrading && !isHsk);
    ShowWords(ShowCorseStage, result.courseName);
    ShowWords(ShowMsg, Format("{0} %", questions.empty() ? 0 : 100 * right / int(questions.size())));
}

// The first one that went wrong is open.
void EvaResultUI::ShowQuestions()
{
    const List<QuestionsResultData>& questions = EvaluationMgr::instance().QuestionsResults;
    ResultItemList
        = Utils::AddChildrenInLayoutGroup<QuestionResultItem>(ParentTransform, ResultItem, int(questions.size()));
    Information->GetNode().SetShown(!questions.empty());
    GiveRoomToAnswers();
    Ptr<QuestionResultItem> open;
    for (size_t i = 0; i < questions.size(); ++i) {
        const Ptr<QuestionResultItem> item = ResultItemList[i];
        item->InitItem(questions[i]);
        item->GetNode().Get<Button>()->click.Add(On(this, [this, item] { Choose(item); }));
        if (!open || (questions[i].IsWrong() && !open->Data.IsWrong()))
            open = item;
    }
    if (open)
        Choose(open);
}

// What a few numbers leave free.
void EvaResultUI::GiveRoomToAnswers()
{
    Utils::ResizeContent(ParentTransform);
    Node &view = *ParentTransform->Parent(), &answers = Information->GetNode();
    const float free = std::max(0.f, view.Height() - ParentTransform->Height());
    view.SetHeight(view.Height() - free);
    answers.SetHeight(answers.Height() + free);
}

void EvaResultUI::Choose(Ptr<QuestionResultItem> chosen)
{
    for (const Ptr<QuestionResultItem>& item : ResultItemList)
        item->ShowChosen(item == chosen);
    Information->Show(chosen->Data);
}

// ---- Once more

void EvaResultUI::FixQuestions()
{
    Leave();
    DataReportManager::Instance().Clear();
    if (const Shared<QuillAIContainer> mistakes = EvaluationMgr::instance().BeginFixing())
        LogicMng::Instance()->StartToNextGroup(mistakes, 0);
}

void EvaResultUI::Restart()
{
    Leave();
    DotReport::Instance().ReStart();
    LogicMng::Instance()->RestartQuestion();
}

void EvaResultUI::Leave()
{
    SoundManager::Instance().StopSound("gameOver");
    UIHelp::GiveWay(this);
}

}

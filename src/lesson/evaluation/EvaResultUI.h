#pragma once
#include "screens/stack/BaseUI.h"

namespace engine {
class Button;
class Text;
}

namespace QuillbayTemplate {

class QuestionResultItem;
class ShowQuestionInformationUI;
struct EvaluationResult;

// The end of an evaluation: the result that was reached, and how each question went. A tap on a question shows the
// answers to it. It can be played again, as a whole or where it went wrong.
class EvaResultUI : public UIWindowSnd {
    HAS_FIELDS
public:
    static Ptr<EvaResultUI> Instance; // while it is open

    Ptr<Text> Title, Info; // what it is called, and what it means
    Ptr<Node> GradingPanel, HSKPanel, OtherPanel; // by the kind of evaluation
    Ptr<Text> ShowCorseStage; // in the first one: the course that suits the pupil
    Ptr<Text> ShowMsg; // in the second one: how much was right
    Ptr<Text> ShowRightMsg, ShowErrorMsg; // how many were
    Ptr<Node> ParentTransform, ResultItem;
    Ptr<ShowQuestionInformationUI> Information;

    Ptr<Button> FixQuestionBtn, RestarQuestionBtn;
    Ptr<Text> FixQuestionBtnMsg, RestarQuestionBtnMsg;

    Shared<EvaluationResult> ResultData;
    List<Ptr<QuestionResultItem>> ResultItemList;

    using UIWindowSnd::InitUI;
    void InitUI(EventParams data) override;
    void WhenDisabled() override;

private:
    void ShowResult();
    void ShowQuestions();
    void GiveRoomToAnswers();
    void Choose(Ptr<QuestionResultItem> item);
    void FixQuestions();
    void Restart();
    void Leave();
};

}

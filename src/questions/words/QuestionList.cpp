#include "lesson/SingleLogic.h"
#include "questions/choice/ChoiceUI.h"

// The question list of evaluations and live classes: its one question is played like any other choice.
namespace QuillbayTemplate {

ALSO_NAMED(SingleLogic, EvaQuestionListSingleLogic)
ALSO_NAMED(ChoiceUI, EvaQuestionListUI)

}

#pragma once
#include "data/QuestionsResultData.h"
#include "screens/stack/ItemBase.h"

namespace engine {
class Image;
class Text;
}

namespace QuillbayTemplate {

// A row in the list of an evaluation's questions: its number, and whether it was answered rightly.
class QuestionResultItem : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Text> TextQNum;
    Ptr<Image> RightImageBg, ErrorImageBg;
    Ptr<Node> Chosen; // around it, while its answers are on show

    QuestionsResultData Data;

    void InitItem(QuestionsResultData data);
    void ShowChosen(bool isChosen);
};

}

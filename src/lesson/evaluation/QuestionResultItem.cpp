#include "lesson/evaluation/QuestionResultItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

FIELDS(QuestionResultItem, ItemBase, TextQNum, RightImageBg, ErrorImageBg, Chosen)

void QuestionResultItem::InitItem(QuestionsResultData data)
{
    Data = std::move(data);
    TextQNum->SetText(ToText(Data.Index + 1));
    RightImageBg->GetNode().SetShown(!Data.IsWrong());
    ErrorImageBg->GetNode().SetShown(Data.IsWrong());
}

void QuestionResultItem::ShowChosen(bool isChosen)
{
    if (Chosen)
        Chosen->SetShown(isChosen);
}

}

#include "lesson/QuestionResultItem.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

FIELDS(QuestionResultItem, ItemBase, TextQNum, RightImageBg, ErrorImageBg)

void QuestionResultItem::InitItem(QuestionsResultData data)
{
    Data = std::move(data);
    TextQNum->SetText(ToText(Data.Index + 1));
    RightImageBg->GetNode().SetShown(!Data.IsWrong());
    ErrorImageBg->GetNode().SetShown(Data.IsWrong());
}

}

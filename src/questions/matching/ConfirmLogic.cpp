#include "questions/matching/ConfirmLogic.h"

namespace QuillbayTemplate {

FIELDS(ConfirmLogic, SimpleBaseLogic)
FIELDS(CountingOnLogic, ConfirmLogic)
ALSO_NAMED(ConfirmLogic, ChooseInsertLogic, SortWordsLogic)
ALSO_NAMED(CountingOnLogic, VerticalLineLogic, WordGroupLogic)

void ConfirmLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    if (!countsOn)
        ClickNum = 0;
    QTitleMsg = RightMsg = IsRightMsg = OptionMsg = RightOptionContent = "";
    OpenUI(data);
}

void ConfirmLogic::SetMarks(const std::string& marks)
{
    IsRightMsg = (marks.find('0') == marks.npos ? "1;" : "0;") + marks;
}

int ConfirmLogic::GetRightOptionContentCharNum(DataSimple&)
{
    return int(Length(Replace(Replace(RightOptionContent, ",", ""), ";", "")));
}

}

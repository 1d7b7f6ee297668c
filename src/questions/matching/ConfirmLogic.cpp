#include "questions/matching/ConfirmLogic.h"

namespace QuillbayTemplate {

FIELDS(ConfirmLogic, SimpleBaseLogic)
ALSO_NAMED(ConfirmLogic, VerticalLineLogic)

void ConfirmLogic::StartLogic(Shared<DataBase> data)
{
    SimpleBaseLogic::StartLogic(data);
    ClickNum = 0;
    QTitleMsg = RightMsg = IsRightMsg = OptionMsg = RightOptionContent = "";
    OpenUI(data);
}

int ConfirmLogic::GetRightOptionContentCharNum(DataSimple&)
{
    return int(Length(Replace(Replace(RightOptionContent, ",", ""), ";", "")));
}

}

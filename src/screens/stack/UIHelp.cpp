#include "screens/stack/UIHelp.h"

#include "data/DataBase.h"
#include "foundation/events/KiteEventName.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

FIELDS(UIOpenEventParams, BaseEventParams, UiName)
FIELDS(OpenCommonEventParams, UIOpenEventParams)
FIELDS(OpenStarUIParams, OpenCommonEventParams, Num)
FIELDS(OpenGameOverParams, OpenCommonEventParams, BgName)
FIELDS(OpenParams, Record, Data)
FIELDS(OpenCourseEventParams, UIOpenEventParams, Params)
FIELDS(UICloseEventParams, BaseEventParams, uiName, isRepeat)
FIELDS(FinishCloseUIEvent, BaseEventParams, CloseUIName)

OpenCourseEventParams::OpenCourseEventParams(std::string name, Shared<DataBase> data)
    : UIOpenEventParams(std::move(name)), Params(std::make_shared<OpenParams>())
{
    Params->Data = std::move(data);
}

void UIHelp::OpenCommonUI(Shared<UIOpenEventParams> openParam) { Send(KiteEventName::OpenCommonUI, openParam); }
void UIHelp::OpenCourseUi(Shared<UIOpenEventParams> openParam) { Send(KiteEventName::OpenCourseUI, openParam); }
void UIHelp::Close(Shared<UICloseEventParams> closeParam) { Send(KiteEventName::CloseUI, closeParam); }

void UIHelp::Close(Ptr<BaseUI> ui)
{
    if (ui)
        Close(std::make_shared<UICloseEventParams>(ui->uiName, ui));
}

void UIHelp::GiveWay(Ptr<BaseUI> ui) { UIBaseManager::Instance()->GiveWay(ui); }

}

#pragma once
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// What a screen is opened or closed with.
struct UIOpenEventParams : BaseEventParams {
    HAS_FIELDS
    std::string UiName;

    UIOpenEventParams(std::string uiName = {}) : UiName(std::move(uiName)) { }
};

struct OpenCommonEventParams : UIOpenEventParams {
    HAS_FIELDS
    using UIOpenEventParams::UIOpenEventParams;
};

struct OpenStarUIParams : OpenCommonEventParams {
    HAS_FIELDS
    int Num = 0; // of stars

    OpenStarUIParams(std::string name = {}, int num = 0) : OpenCommonEventParams(std::move(name)), Num(num) { }
};

struct OpenGameOverParams : OpenCommonEventParams {
    HAS_FIELDS
    std::string BgName;

    OpenGameOverParams(std::string name = {}, std::string bgName = {})
        : OpenCommonEventParams(std::move(name)), BgName(std::move(bgName))
    {
    }
};

struct OpenParams : Record {
    HAS_FIELDS
    Shared<DataBase> Data;
};

struct OpenCourseEventParams : UIOpenEventParams {
    HAS_FIELDS
    Shared<OpenParams> Params;
    bool isTaken = false; // there is a screen for it

    using UIOpenEventParams::UIOpenEventParams;
    OpenCourseEventParams(std::string name, Shared<OpenParams> param)
        : UIOpenEventParams(std::move(name)), Params(std::move(param))
    {
    }
    OpenCourseEventParams(std::string name, Shared<DataBase> data);
};

struct UICloseEventParams : BaseEventParams {
    HAS_FIELDS
    std::string uiName;
    Ptr<BaseUI> Data; // this very screen, whatever its name; none: by name
    bool isReference = false; // a screen was named, so its name does not count even when it is gone
    bool isRepeat = false; // hidden, to be used again

    UICloseEventParams(std::string name = {}) : uiName(std::move(name)) { }
    UICloseEventParams(std::string name, Ptr<BaseUI> data) : uiName(std::move(name)), Data(data), isReference(true) { }
};

struct FinishCloseUIEvent : BaseEventParams {
    HAS_FIELDS
    std::string CloseUIName;

    FinishCloseUIEvent(std::string name = {}) : CloseUIName(std::move(name)) { }
};

// Opening and closing goes over the event bus.
namespace UIHelp {
void OpenCommonUI(Shared<UIOpenEventParams> openParam);
void OpenCourseUi(Shared<UIOpenEventParams> openParam);
void Close(Shared<UICloseEventParams> closeParam);
void Close(Ptr<BaseUI> ui); // exactly this screen; nothing when it is gone
void GiveWay(Ptr<BaseUI> ui); // closes it, but it is seen until the next one has its pictures
}

}

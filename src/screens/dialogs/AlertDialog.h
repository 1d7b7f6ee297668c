#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

struct OpenAlertDialogParams : UIOpenEventParams {
    using Reaction = Callback<void(Ptr<BaseUI>)>; // gets the dialog, which stays open until it is closed

    std::string Title, Content;
    List<std::string> ButtonTexts;
    List<Reaction> ButtonActions; // in the same order; one that is missing does nothing
    std::string BgName;

    OpenAlertDialogParams() = default;
    OpenAlertDialogParams(std::string uiName, std::string title, std::string content, List<std::string> buttonTexts,
        List<Reaction> buttonActions, std::string bgName = {});
};

// Says something and offers any number of buttons.
class AlertDialog : public UIMaxTopLayer {
    HAS_FIELDS
public:
    Ptr<Image> ImageBg;
    Ptr<Text> Title, Content;
    Ptr<Node> ButtonLayer; // holds the buttons that the template lacks
    List<Ptr<Button>> ButtonClicks;
    List<Ptr<Text>> ButtonTexts;

    using UIMaxTopLayer::InitUI;
    void InitUI(EventParams data) override;
    void RegisterEventMessage() override;
    void DestroyHandler() override;
    void CloseAndDestory() { GetNode().Destroy(); }

private:
    void AddButton(size_t index, const std::string& text, OpenAlertDialogParams::Reaction action);

    List<Ptr<Button>> _buttonAdditions;
};

// From anywhere.
namespace CommonUtils {

using Reaction = OpenAlertDialogParams::Reaction;

void OpenAlertDialog(std::string title, std::string content, List<std::string> buttonTexts, List<Reaction> callBacks);
void OpenAlertDialog(std::string title, std::string content, std::string buttonText, Reaction callBack);
void OpenAlertDialog(std::string title, std::string content, std::string buttonText1, Reaction callBack1,
    std::string buttonText2, Reaction callBack2);

}

}

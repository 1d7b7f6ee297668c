/*
 * Opens a dialog from anywhere and fills it with texts and buttons. CommonUtils packs title,
 * content, button texts and reactions into one parameter object for UIHelp. InitUI reads it,
 * removes what an earlier call left behind and calls AddButton for each button text. The
 * template's own buttons are used first, then clones. A click passes the dialog to its reaction,
 * which decides whether to close it.
 */
#include "screens/dialogs/AlertDialog.h"

#include "foundation/UIName.h"
#include "foundation/events/QuillEventName.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(AlertDialog, UIMaxTopLayer, ImageBg, Title, Content, ButtonLayer, ButtonClicks, ButtonTexts)

OpenAlertDialogParams::OpenAlertDialogParams(std::string uiName, std::string title, std::string content,
    List<std::string> buttonTexts, List<Reaction> buttonActions, std::string bgName)
    : UIOpenEventParams(std::move(uiName)), Title(std::move(title)), Content(std::move(content)),
      ButtonTexts(std::move(buttonTexts)), ButtonActions(std::move(buttonActions)), BgName(std::move(bgName))
{
}

void AlertDialog::RegisterEventMessage() { Listen(this, QuillEventName::UnloadOrvix, &AlertDialog::CloseAndDestory); }

void AlertDialog::InitUI(EventParams data)
{
    UIMaxTopLayer::InitUI();
    const auto params = data.As<OpenAlertDialogParams>();
    if (!params) // nobody could close it
        return CloseAndDestory();
    Title->SetText(params->Title);
    Content->SetText(params->Content);
    // Without a name the picture stays as it is. What is loaded here for this dialog is released
    // in DestroyHandler.
    if (!params->BgName.empty())
        ImageBg->SetSprite(KiteResManager::Instance()->LoadBgImage(this, params->BgName, ImageBg));

    // These buttons outlive a call of InitUI, so their old reactions have to go, or a click would
    // run them too. AddButton shows again those it needs.
    for (const Ptr<Button>& button : ButtonClicks) {
        button->click.RemoveAll();
        button->GetNode().SetShown(false);
    }
    // The list is emptied before the clones go, so it keeps no pointer to a destroyed one.
    for (const Ptr<Button>& button : std::exchange(_buttonAdditions, {}))
        button->GetNode().Destroy();
    for (size_t i = 0; i < params->ButtonTexts.size(); ++i) {
        // Reactions beyond the number of texts are ignored.
        const bool reacts = i < params->ButtonActions.size();
        AddButton(i, params->ButtonTexts[i], reacts ? params->ButtonActions[i] : nullptr);
    }
}

void AlertDialog::AddButton(size_t index, const std::string& text, OpenAlertDialogParams::Reaction action)
{
    Ptr<Button> button;
    if (index < ButtonClicks.size()) {
        button = ButtonClicks[index];
        // Both lists share the index, so the template must list its texts in the order of its
        // buttons.
        ButtonTexts[index]->SetText(text);
    } else {
        // With two buttons in the template, the third text gets a clone of the first; the template
        // therefore needs at least one. ButtonTexts doesn't know the clone's text, so it is looked
        // up below it.
        button = ButtonClicks[0]->GetNode().Clone(ButtonLayer.Get())->Get<Button>();
        button->GetNode().GetBelow<Text>()->SetText(text);
        _buttonAdditions.push_back(button);
    }
    button->GetNode().SetShown(true);
    // The handler keeps a copy of the action, since the parameters may be gone by the time of the
    // click.
    button->click.Add(On(this, [this, action] { action(this); }));
}

void AlertDialog::DestroyHandler() { KiteResManager::ReleaseAll(this); }

void CommonUtils::OpenAlertDialog(
    std::string title, std::string content, List<std::string> buttonTexts, List<Reaction> callBacks)
{
    // No picture name is passed, so the dialog's background is left alone.
    UIHelp::OpenCommonUI(std::make_shared<OpenAlertDialogParams>(
        UIName::AlertDialog, std::move(title), std::move(content), std::move(buttonTexts), std::move(callBacks)));
}

void CommonUtils::OpenAlertDialog(std::string title, std::string content, std::string buttonText, Reaction callBack)
{
    // The List types are spelled out to reach the form above; bare braces could also stand for a
    // single text and reaction.
    OpenAlertDialog(
        std::move(title), std::move(content), List<std::string> { buttonText }, List<Reaction> { callBack });
}

void CommonUtils::OpenAlertDialog(std::string title, std::string content, std::string buttonText1, Reaction callBack1,
    std::string buttonText2, Reaction callBack2)
{
    OpenAlertDialog(std::move(title), std::move(content), List<std::string> { buttonText1, buttonText2 },
        List<Reaction> { callBack1, callBack2 });
}

}

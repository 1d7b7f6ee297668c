#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/stack/BaseUI.h"
#include "screens/stack/EventParams.h"

namespace QuillbayTemplate {

// Above everything, from the start-up until the module is released: the way out, the player's version, short notices,
// and the panel that asks for a newer player.
class CommonToolUI : public UIMaxTopLayer {
    HAS_FIELDS
public:
    Ptr<Image> Btn_back; // with its button on the same node
    Ptr<Node> ToastTemp; // need not be there; holds a text named "Text"
    Ptr<Text> InfoLabel;
    Ptr<Node> UpGradePanel;
    Ptr<Text> ShowUpGradeText, OpenAppStoreText;
    Ptr<Button> OpenAppStoreBtn, ExitBtn;
    Ptr<Button> Btn_ClearReporter; // templates may have it; it does nothing

    static Ptr<CommonToolUI> Instance() { return _instance; }

    using UIMaxTopLayer::InitUI;
    void InitUI() override;
    void SetLayer();
    void ShowToast(const std::string& content);
    void BtnAlpha(float val) { Btn_back->colour.a = val; }
    void BackHand(); // leaves the module
    void Destory() { GetNode().Destroy(); }

    void RegisterEventMessage() override;
    void DestroyHandler() override;
    void WhenCreated() override;
    void WhenStarted() override;

private:
    void OnToast(Shared<EventExceptionTip> tip);
    void CloseToast();
    void OpenUpGrade(Shared<OpenUpGradeEvent> event);
    void ArmBackButton();

    static inline Ptr<CommonToolUI> _instance;
    int tickId = 0;
};

}

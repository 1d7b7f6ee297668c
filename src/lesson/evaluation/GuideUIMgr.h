#pragma once
#include "data/SceneData.h"
#include "foundation/Languages.h"
#include "screens/stack/BaseUI.h"

namespace engine {
class Button;
class Image;
class Text;
}

namespace QuillbayTemplate {

// Leads into an evaluation: what comes, to read and to hear, and a button to begin.
class GuideUIMgr : public UIWindowFst {
    HAS_FIELDS
public:
    static Ptr<GuideUIMgr> Instance; // while it is open

    Ptr<Node> MainPanel;
    Ptr<Button> StartEvaBtn;
    Ptr<Text> ShowMsg;
    Ptr<Image> Bg;
    Shared<QuillbayTemplate::GuidePageConfig> GuidePageConfig;
    std::string PlaySoundCode;

    using UIWindowFst::InitUI;
    void InitUI() override;
    void Init(Shared<QuillbayTemplate::GuidePageConfig> guidePageConfig);
    void ClickStartEvaBtn();
    void SetUIActive(bool active) { MainPanel->SetShown(active); }
    static bool CheckIsChineString(std::string_view text) { return Utils::CheckIsChinese(text); }
    void UnLoadThisUI() { GetNode().Destroy(); }
    void WhenDisabled() override;
};

}

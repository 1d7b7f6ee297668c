#pragma once
#include "data/DataBase.h"
#include "screens/stack/UIHelp.h"

namespace engine {
class Button;
class Image;
class Text;
}

namespace QuillbayTemplate {

// What a game shows at its end, and what comes then. Pictures that are not named stay those of the template.
struct OverPanel : DataBase {
    HAS_FIELDS
    std::string BgPanel, ScoreBg;
    std::string LeftPanel, RightPanel; // of the buttons to play again and to go on
    std::string ScoreNum;
    int ComboNum = 0, RightNum = 0;
    bool IsHorizontal = false; // else the game is played upright
    std::string OverAudio;
    Action RestartAction, GoNextAction;

    OverPanel() = default;
    OverPanel(std::string bgPanel, std::string leftPanel, std::string rightPanel);
};

struct OpenNewGameOverParams : OpenCommonEventParams {
    HAS_FIELDS
    Shared<OpenParams> Params;

    using OpenCommonEventParams::OpenCommonEventParams;
    OpenNewGameOverParams(std::string uiName, Shared<OverPanel> panelData);
    OpenNewGameOverParams(std::string uiName, std::string bgPath, std::string leftBtnPath, std::string rightBtnPath,
        std::string scorceBgPath, std::string scoreNum, int continueRightNum, int rightCount, bool isHorizontal,
        Action leftBtnAction, Action rightBtnAction, std::string overAudio);
};

class GameOverTipBaseUI : public UITopLayer {
    HAS_FIELDS
public:
    Shared<OpenNewGameOverParams> DataUi;

    using UITopLayer::InitUI;
    void InitUI(EventParams data) override;
    void RegisterEventMessage() override;
    void DestroyHandler() override;

private:
    void Leave() { UIHelp::GiveWay(this); }
};

// The end of a game: its score, and whether to play it again.
class GameOverTipUI : public GameOverTipBaseUI {
    HAS_FIELDS
public:
    Ptr<Button> PlayAgainBtn, ContinueBtn;
    Ptr<Node> RotationNode;
    Ptr<Image> Bg, ScorceImage;
    Ptr<Text> ShowScorceText;

    using GameOverTipBaseUI::InitUI;
    void InitUI(EventParams data) override;

private:
    void InitPanel();
    bool ShowPicture(Ptr<Image> image, const std::string& path); // false when there is none
    void ShowButton(Ptr<Button> button, const std::string& path);
    void PlayAgain();
    void Continue();

    Shared<OverPanel> Data;
};

}

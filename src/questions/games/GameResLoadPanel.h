#pragma once
#include "screens/Music.h"
#include "screens/stack/BaseUI.h"

namespace engine {
class Image;
class Text;
}

namespace QuillbayTemplate {

class GameFigure;
struct TemplateResourcesData;

// Pictures that are not named stay those of the template.
struct GameLoadData {
    Shared<TemplateResourcesData> ResData; // a figure in place of the icon
    std::string BgName, BgAudio, Icon, ProgressName, ProgressBarName;
    bool IsVertical = false; // the game is played upright
    Action LoadEndFun;
};

// Covers a game, in front of everything, until it begins.
class GameLoadUIBase : public UITopLayer {
    HAS_FIELDS
public:
    virtual Task<> StartProgress() { co_return; } // until it is hidden
    virtual void HidePanel() { }
    virtual void StartLoad(); // the reports hear of both
    virtual void EndLoad();
};

// Three seconds of a bar that fills, and one more.
class GameResLoadPanel : public GameLoadUIBase {
    HAS_FIELDS
public:
    Ptr<Image> BG, Icon;
    Ptr<Image> Progress, ProgressBar; // the bar's frame, and what fills it
    Ptr<Text> ProgressNum;
    Ptr<engine::Node> Node; // turns with the game
    Ptr<GameFigure> SpineItem;

    void InitUIData(Ptr<BaseUI> baseUi, const GameLoadData& data); // shows it, for this game
    Task<> StartProgress() override; // ends early when the game closes
    void HidePanel() override;
    void WhenDisabled() override;

private:
    void ShowPart(float part);

    Ptr<BaseUI> BaseCtrl;
    Action progressEnd;
    std::string bgAudio;
    float shownPart = 0;
    Music music;
};

}

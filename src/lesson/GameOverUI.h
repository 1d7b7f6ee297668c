#pragma once
#include "screens/stack/BaseUI.h"

namespace engine {
class Button;
class Figure;
class Image;
}

namespace QuillbayTemplate {

// The end of the lesson. It offers to play again.
class GameOverUI : public UIWindowSnd {
    HAS_FIELDS
public:
    Ptr<Button> ButtonPlay;
    Ptr<Figure> SkeletonAni; // need not be there
    Ptr<Image> ImageBg;

    using UIWindowSnd::InitUI;
    void InitUI(EventParams data) override;
    void RegisterEventMessage() override;
    void DestroyHandler() override;

    virtual void DoGameOverAni();
    virtual void DestorySkeletonAni();

private:
    Task<> Arrive();
    void OnButtonClick();
    void CloseAndDestory();
};

// Nobody dances.
class EnGameOverUI : public GameOverUI {
    HAS_FIELDS
public:
    List<Ptr<Figure>> AllSkeletonAnis;

    void DoGameOverAni() override { }
    void DestorySkeletonAni() override { }
};

// In the lesson's language.
class CommonGameOverUI : public GameOverUI {
    HAS_FIELDS
public:
    Ptr<Node> CnPanel, EnPanel;
    Ptr<Button> CnRePlayBtn, EnRePlayBtn;

    using GameOverUI::InitUI;
    void InitUI(EventParams data) override;

private:
    void SetShowPanel();
};

}

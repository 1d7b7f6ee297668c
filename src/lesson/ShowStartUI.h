#pragma once
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

class SpineAniPlayCtrl;

// The stars that a question has earned. They appear one after the other, and the panel closes by itself.
class ShowStartUI : public UIWindowSnd {
    HAS_FIELDS
public:
    List<Ptr<Node>> Stars; // in the order in which they appear
    List<Ptr<Node>> StarBgs; // the place of each star

    using UIWindowSnd::InitUI;
    void InitUI(EventParams data) override;
    void RegisterEventMessage() override;

protected:
    virtual Task<> DoStarAni(int starNumber);

private:
    Task<> Play(int starNumber);
    void CloseStarUi();
};

// With a figure that has an animation for each number of stars.
class NewShowStartUI : public ShowStartUI {
    HAS_FIELDS
public:
    Ptr<SpineAniPlayCtrl> SpineCtrl;

protected:
    Task<> DoStarAni(int starNumber) override;
};

// Opens the panel for a question, whose chain goes on when the stars have gone, and ends when somebody closes them.
class StartUIPlayCtrl : public Object {
public:
    StartUIPlayCtrl();

    Task<> PlayStarAni(int startNum, CancelToken token);

protected:
    void BeforeDestroy() override;

private:
    void StartClose(EventParams) { IsPlayOver = true; }
    void CancelCt(EventParams) { isCancelled = true; }

    bool IsPlayOver = false, isCancelled = false;
};

}

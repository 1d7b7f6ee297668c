#pragma once
#include "questions/fun/QFunBaseUI.h"
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

class FunGuideBase;
struct SelectCoursePlayMoveEvent;

// The screen of an interlude.
class FunSelectCourseUI : public QFunBaseUI {
    HAS_FIELDS
public:
    void RegisterEventMessage() override;

private:
    Task<> PlayBgMove(Shared<SelectCoursePlayMoveEvent> change);
};

// A scene between two parts of the course, which plays by itself. Eight lessons make a theme, and each theme has its
// own turns. In the first lesson of a theme somebody takes leave, and everything slides on to who says hello in the
// others.
class FunSelectCourseSecondUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> MainPanel, SecondPanel; // the places of the two
    bool IsTheme = false; // both have their turn
    int ThemeAniIndex = 0; // from 0 to 3

    Task<> PlayStartAudio() override;

protected:
    void Build() override;

private:
    void Place(Ptr<FunGuideBase> guide, Node& panel, float x);
    Task<> PlayChannelAni();
    Task<> PlayTurn(Ptr<FunGuideBase> guide);
    Task<> PlayMoveToSecondAni();
    Task<> ChangeBackground(bool isAni); // if there is another one

    bool isPlayed = false;
};

}

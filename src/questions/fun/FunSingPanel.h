#pragma once
#include "questions/fun/QFunSecondBaseUI.h"

namespace engine {
class ScrollView;
}

namespace QuillbayTemplate {

class FunSingleFishingItemCtrl;
struct ConnectMainGuide;

// A song, verse by verse: its words can be read while it is heard, and those who sing it can be tapped.
class FunSingPanel : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<Text> TextSing;
    Ptr<ScrollView> ScrollContent; // the words in it
    Ptr<Image> TextBg; // what they stand on

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { co_return; }
    Task<> PlayStemAudio() override { co_return; }

    // A scene with fish, too: they swim, react, and go, and so do the decorations.
    void PlayFishSwimming();
    Task<> PlayItemMovePath(Ptr<FunSingleFishingItemCtrl> item, float dailyTime, Vec2 startPos);
    Task<> PlayGuideSuccessAni(Ptr<FunSingleFishingItemCtrl> item);
    Task<> PlayConnectMainBodyAni(Map<std::string, Shared<ConnectMainGuide>> connections);
    Task<> CloseOptionAni();
    Task<> PlayOtherCloseAni();

protected:
    void Build() override;

private:
    void ShowWhole();
    void SetTextBg();
};

}

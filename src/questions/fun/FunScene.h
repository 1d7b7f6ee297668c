#pragma once
#include "screens/animation/FunGuideBase.h"

namespace QuillbayTemplate {

class FunLogicBase;
class QwItemBase;
struct ConnectMainGuide;
struct OptionData;

bool IsInSight(const Node& node, float margin); // its middle, at least so far from the edge

// The scene of a fun activity, put together from its resources: decorations behind, among and in front of the things
// that the pupil acts on, and before all that a guide for each character.
class FunScene : public Component {
    HAS_FIELDS
public:
    Ptr<Node> BgLayer, MidLayer, UpLayer;
    Ptr<FunGuideBase> GuideImage; // the original of the guides, and the first of them
    Ptr<Node> ItemParent; // holds the things
    Ptr<QwItemBase> Item; // the original of a thing

    List<Ptr<FunGuideBase>> Decorations, GuideCtrlList; // those behind come first
    List<Ptr<QwItemBase>> ItemList;

    // Decorations and guides, in place of those of the question before.
    void Build(Ptr<BaseUI> screen, const FunLogicBase& logic);
    void BuildGuides(Ptr<BaseUI> screen, const FunLogicBase& logic); // only these
    // The things: each looks like its carrier, stands at its point, and may have an option. What there is no carrier
    // for is left out, with a log line.
    void ShowItems(
        Ptr<BaseUI> screen, const FunLogicBase& logic, const List<Shared<OptionData>>& options, size_t count);

    Ptr<FunGuideBase> Guide(size_t index) const; // none when there are fewer
    // What the characters do about a choice, one after the other, until there is another one.
    Task<> PlayConnectMainBodyAni(Map<std::string, Shared<ConnectMainGuide>> connections);

    // For things that are fish: they swim from where they stand, and go.
    void PlayFishSwimming();
    Task<> CloseOptionAni();

    // All decorations at once, until the last is done.
    Task<> PlayOtherStartAni(); // in the end the decorations idle on
    Task<> PlayOtherCloseAni();

private:
    Ptr<Node> guides; // holds them, unless a page has put them elsewhere
    int choices = 0; // that the characters have reacted to
};

}

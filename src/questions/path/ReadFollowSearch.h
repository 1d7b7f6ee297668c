#pragma once
#include "questions/reading/ReadFollowBase.h"

namespace QuillbayTemplate {

class GameFigure;
class GameLogicBase;
struct SearchData;

// The word that was found at the goal, to be read aloud. It comes over the game, and goes again.
class ReadFollowSearch final : public ReadFollowBase {
    HAS_FIELDS
public:
    Ptr<Node> bg; // with the word, or its picture
    Ptr<Text> questionText;
    Ptr<Image> questionImg;
    Ptr<GameFigure> daHua; // flowers around it

    Task<> Read(Shared<DataSimple> question, Shared<SearchData> settings, Ptr<GameLogicBase> game); // until it is gone
    void WhenDisabled() override;

protected:
    void Build() override;
    Ptr<QuillbayTemplate::ReadFollowLogic> FindLogic() override;
    void ReadOver() override;

private:
    void ShowQuestion();
};

}

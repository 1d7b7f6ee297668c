#pragma once
#include "questions/reading/StoryReadFollowUI.h"

namespace QuillbayTemplate {

class GameLogicBase;
class QuestionPanelUI;

// A question of a race that is read aloud. How well decides only whether it is read once more.
class RunReadFollowUI final : public StoryReadFollowUI {
    HAS_FIELDS
public:
    Ptr<QuestionPanelUI> QuestionPanel;
    Ptr<Node> SoundPanel; // the buttons

    // False when nothing could be read, since nothing may be recorded.
    Task<bool> Ask(Shared<DataSimple> question, Ptr<GameLogicBase> game, std::string praise);

    Task<> TryReadOver() override;
    void WhenDisabled() override;

protected:
    Ptr<QuillbayTemplate::ReadFollowLogic> FindLogic() override;
    void Build() override;
    bool IsSomethingHeard() const override { return false; } // only the music of the race
    void ReadOver() override { End(false); }

private:
    void End(bool isRead);

    std::string praise;
    std::optional<bool> wasRead;
};

}

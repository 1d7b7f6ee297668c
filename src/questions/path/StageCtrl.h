#pragma once
#include "questions/path/PathBoard.h"
#include "screens/stack/ItemBase.h"

namespace engine {
class Button;
class Image;
}

namespace QuillbayTemplate {

class GameSearchLogicCtrl;
class SoundManager;
struct SearchData;

// The buttons with which the pupil steers. At first each step is taken at once; later a whole way is planned, and gone
// when its own button is pressed. Who does nothing for some time is shown what to press.
class StageCtrl final : public ItemBase {
    HAS_FIELDS
public:
    List<Ptr<Button>> directions; // in the order of PathBoard::Step
    Ptr<Node> showBtnBg; // holds the planned way
    List<Ptr<Image>> showBtn; // the steps of the planned way, which look like the faces of their buttons
    Ptr<Button> clearBtn, playPathBtn; // takes the last step back; goes
    Ptr<GameSearchLogicCtrl> searchCtrl;

    void Init(Shared<SearchData> settings); // nothing is shown
    void CloseStage();
    void Open(int steps); // for a round with a way of so many; 0: each one is taken at once
    Task<PathBoard::Steps> Choose(); // where to go
    void Speak(const std::string& hint);
    void Hush(); // in the middle of a hint

    void SetBtnState(bool onOff) { btnActionState = onOff; } // whether the arrows do anything

    bool IsChoosing() const { return isChoosing; }
    const PathBoard::Steps& MovePath() const { return movePath; }

    void WhenCreated() override;
    void WhenDisabled() override;

private:
    bool IsFull() const { return stepCount && int(movePath.size()) == stepCount; }
    void ShowPlan();
    void BtnClick(PathBoard::Step step);
    void BackStepBtnClick();
    void PlayPathBtnClick();
    void Click(); // whatever is pressed
    void Touched();
    Task<> Hint(CancelToken now);

    Shared<SearchData> settings;
    int stepCount = 0;
    PathBoard::Steps movePath;
    bool isChoosing = false, btnActionState = true;
    bool speaksNext = false; // every second hint is heard, too
    CancelSource idling;
    Ptr<SoundManager> sounds; // once it has spoken
};

}

#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Node.h"
#include "questions/race/RunData.h"

namespace QuillbayTemplate {

class GameSecondBaseUI;

// The pupil chooses a runner. While it hesitates, they grow in turn.
class RunGameStartCtrl final : public Component {
    HAS_FIELDS
public:
    Ptr<Node> RoleItemParent, RoleItem;

    Task<int> Choose(Ptr<GameSecondBaseUI> screen, Shared<GameRunData> data); // its number
    bool CanChoose() const { return isCan; }
    void EveryFrame() override;

private:
    Task<> CallOut(Ptr<GameSecondBaseUI> screen, std::string words, CancelToken now);

    bool isCan = false;
    int chosen = -1; // by its place
};

}

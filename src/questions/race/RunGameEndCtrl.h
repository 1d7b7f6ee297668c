#pragma once
#include "questions/race/RunData.h"
#include "screens/stack/BaseUI.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

class GameFigure;
class GameSecondBaseUI;

// The runners on the podium, as they have arrived.
class RunGameEndCtrl final : public Component {
    HAS_FIELDS
public:
    List<Ptr<GameFigure>> ItemPosList; // the first one is the winner's
    Ptr<Image> PodiumPanel;
    List<Ptr<GameFigure>> pencaidai; // ribbons in the air, at both sides

    Task<> Celebrate(Ptr<GameSecondBaseUI> screen, Shared<GameRunData> data, List<int> sortIndexList);
};

}

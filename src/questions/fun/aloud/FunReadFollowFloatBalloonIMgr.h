#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Node.h"

namespace engine {
class Figure;
}

namespace QuillbayTemplate {

using namespace engine;

class CatchWordUI;
class MovingItem;
struct TemplateResourcesData;

// The balloons of a game, in sets: one balloon of each has the word. When the last one has gone and the word was not
// caught, the next set comes.
class FunReadFollowFloatBalloonIMgr : public Component {
    HAS_FIELDS
public:
    static constexpr float BALLOON_X_GAP = 350;

    int BALLOONS_MAX = 5; // in a set
    float balloonStartGap = 1.7f; // seconds from one to the next
    Ptr<Node> stone; // flies from the slingshot to the word
    Ptr<Node> slingAniPlayCtrl; // what balloons are caught with
    Vec3 slingPos; // where the slingshot stands at first, in the world
    Ptr<CatchWordUI> _funCtrl;

    List<Ptr<MovingItem>> BalloonItemList; // that have not gone
    bool IsSelectRight = false, IsSelect = false; // the word was caught; a shot is on its way

    void WhenCreated() override;
    void EveryFrame() override;

    void InitGetAllBalloonSpineData(); // how they look, and where they start
    virtual void PlaceBalloons(); // a set, at its starts; none has the word yet
    void StartBalloons();
    void DestroyItem(Ptr<MovingItem> item); // it has gone
    Ptr<MovingItem> Find(bool hasWord) const; // one that can be tapped now, or none

    void SetSlingActive(bool isActive) { slingAniPlayCtrl->SetShown(isActive); }
    Task<> SlingShot(Ptr<MovingItem> target); // with the word; one at a time
    void FlyRightText(Ptr<MovingItem> from);
    void ClickRightBalloon();

    static float DotToAngle(Vec3 from, Vec3 to); // between two directions, in degrees
    static float CalXGapValue(int index); // the first balloon is in the middle, the others left and right of it

protected:
    List<Shared<TemplateResourcesData>> AllBalloonList, StartPointList;

private:
    void CreateBalloons();
    Task<> CreateOneBalloon(Ptr<MovingItem> balloon, bool isWithText); // and lets it go
    Task<> Cross(Ptr<MovingItem> thing, float atMost); // the screen, in seconds
    void LetFly(Ptr<Figure> sling, Ptr<MovingItem> target); // when the figure says so
    float GetDurGap(); // each sets off in another moment
    void CheckLoop();

    List<float> balloonsStartValues; // in seconds, one for each balloon
    List<int> gotIndexList; // of those, which this set has
    bool wasSeen = false; // the word, in this set
};

}

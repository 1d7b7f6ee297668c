#pragma once
#include "engine/motion/TouchBox.h"
#include "questions/games/GameFigure.h"
#include "questions/path/PathBoard.h"

namespace engine {
class Tween;
}

namespace QuillbayTemplate {

// Who walks over the grid. Its way ends early where it touches something.
class SearchMoxi final : public GameFigure {
    HAS_FIELDS
public:
    void StandAt(Vec2 place); // at once, and idles there
    Task<Ptr<TouchBox>> Walk(PathBoard::Step step, Vec2 to); // until it is there, or touches what it returns
    void Fall(PathBoard::Step step); // that way
    Task<> Win() { return PlayRight(0); }
    Task<> FailMove() { return PlayRight(1); } // there is nothing here
    Task<> PlayClickAni(); // it is tapped; while it does something else, it doesn't care

protected:
    Shared<TemplateResourcesData> DescribeOwn() const override;

private:
    void Stand();
    Task<> PlayRight(int index);
    void OnTouch(Ptr<TouchBox> other);

    bool isStanding = false;
    Ptr<Tween> way;
    Ptr<TouchBox> touched;
};

}

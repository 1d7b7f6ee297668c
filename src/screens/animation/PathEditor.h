#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

using namespace engine;

// For authors: clicks out the path of a figure. A marks the point below the pointer, R turns the points into steps, P
// copies them as lessons write them, O turns steps back into points, C starts anew.
class PathEditor : public Component {
    HAS_FIELDS
public:
    List<Vec2> PathList; // points, or steps
    List<Vec2> OldPoslist; // the points of the steps
    Vec2 FirstPos;
    List<Ptr<Node>> PointList; // the marks

    void EveryFrame() override;

private:
    void AddPoint();
    std::string PathText() const;
};

}

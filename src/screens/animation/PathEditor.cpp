/*
 * Listens for released keys in every frame and works on one shared list, PathList, which R turns
 * from points into steps in place. O adds up what it finds there, so it belongs after R; A
 * rebuilds the list as points from the marks.
 */
#include "screens/animation/PathEditor.h"

#include "engine/graphics/Screen.h"
#include "engine/host/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

namespace QuillbayTemplate {

FIELDS(PathEditor, Component)

void PathEditor::AddPoint()
{
    const Ptr<Node> point = GetNode().AddChild(Format("Point- {0}", PointList.size()), { 20, 20 });
    point->Add<Image>()->plain = true;
    point->SetLocalPosition(GetNode().ToLocal(Screen::ToCanvas(Pointer::Position())));
    PointList.push_back(point);
    PathList.clear();
    for (const Ptr<Node>& mark : PointList)
        PathList.push_back(mark->LocalPosition().XY());
    // R turns the first entry into zero, so O needs the start from here.
    FirstPos = PathList[0];
}

std::string PathEditor::PathText() const
{
    std::vector<std::string> points;
    // In whole hundredths: (1.5, -2) becomes 150&-200.
    for (const Vec2 point : PathList)
        points.push_back(Format("{0}&{1}", int(point.x * 100), int(point.y * 100)));
    return engine::Join(points, "|");
}

void PathEditor::EveryFrame()
{
    if (Keys::WentUp('A'))
        AddPoint();
    if (Keys::WentUp('C')) {
        for (const Ptr<Node>& point : std::exchange(PointList, {}))
            point->Destroy();
        PathList.clear();
    }
    if (Keys::WentUp('P') && !PathList.empty())
        Device::SetClipboard(PathText());
    if (Keys::WentUp('R')) {
        // From the back, so that each difference still finds the point before it unchanged: (10,
        // 0), (30, 5) becomes (0, 0), (20, 5).
        for (size_t i = PathList.size(); i-- > 0;)
            PathList[i] = i ? PathList[i] - PathList[i - 1] : Vec2();
    }
    if (Keys::WentUp('O')) {
        OldPoslist.clear();
        for (const Vec2 step : PathList)
            OldPoslist.push_back((OldPoslist.empty() ? FirstPos : OldPoslist.back()) + step);
    }
}

}

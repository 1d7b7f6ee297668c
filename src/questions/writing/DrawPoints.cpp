#include "questions/writing/DrawPoints.h"

#include "engine/core/Pattern.h"
#include "engine/ui/Keys.h"
#include "launch/QuillDebug.h"

#include <numbers>

namespace QuillbayTemplate {

FIELDS(PointTool, Component, m_LinePfb, m_LinePfb2)
FIELDS(DrawPoints, Component, pre1, pre2)

static std::string Show(Vec3 place) { return Format("({0}, {1})", place.x, place.y); }

static Ptr<Node> Copy(const Ptr<Node>& original, Vec3 place)
{
    const Ptr<Node> copy = original->Clone(original->Parent().Get());
    copy->SetScale(1);
    copy->SetLocalPosition(place);
    copy->SetShown(true);
    return copy;
}

// ---- Lines

float PointTool::GetAngle(Vec3 start, Vec3 end)
{
    const Vec3 way = end - start;
    return std::atan2(-way.x, -way.y) * 180 / std::numbers::pi_v<float>;
}

Ptr<Node> PointTool::CreateLine(Vec3 start, Vec3 end, bool flag)
{
    const Ptr<Node> line = Copy(flag ? m_LinePfb : m_LinePfb2, (start + end) / 2);
    line->SetRotation({ 0, 0, -GetAngle(start, end) });
    line->SetSize({ 10, std::max(1.f, (end - start).Length()) });
    line->MoveToBack();
    QuillDebug::Log(Format("a line from {0} to {1}: {2}", Show(start), Show(end), line->Height()));
    return line;
}

// ---- Outlines

// As vector pictures write them: "531 651 Q 736 675 868 663 L 880 640".
static List<Vec2> PointsOf(std::string_view path)
{
    List<double> numbers;
    for (const std::string& word : SplitAtSpaces(path)) {
        if (double number = 0; ParseNumber(word, number))
            numbers.push_back(number);
    }
    List<Vec2> points;
    for (size_t i = 1; i < numbers.size(); i += 2)
        points.push_back({ float(numbers[i - 1]), float(numbers[i]) });
    return points;
}

void DrawPoints::EveryFrame()
{
    if (!Keys::WentDown('K'))
        return;
    static const List<Vec2> outline { { 515, 667 }, { 609, 679 }, { 864, 678 }, { 884, 690 }, { 878, 706 },
        { 846, 730 }, { 800, 742 }, { 742, 730 }, { 640, 716 }, { 528, 708 }, { 420, 700 }, { 318, 694 }, { 232, 690 },
        { 176, 680 }, { 168, 664 }, { 196, 640 }, { 244, 632 }, { 300, 640 }, { 408, 654 }, { 515, 667 } };
    DoDraw(outline, true);
    DoDraw(
        PointsOf("531 651 Q 736 675 868 663 Q 893 660 899 669 Q 905 683 891 696 Q 857 724 803 741 L 778 738 Q 651 711 "
                 "545 698 L 488 692 Q 324 674 137 655 Q 116 656 114 636 Q 114 618 136 602 L 176 596 Q 330 630 531 651"),
        false);
}

void DrawPoints::DrawMiddleLines()
{
    DoDraw({ { 317, 812 }, { 342, 786 }, { 350, 748 }, { 336, 690 }, { 310, 628 }, { 276, 566 }, { 236, 508 },
               { 190, 456 } },
        true);
    DoDraw({ { 420, 640 }, { 452, 596 }, { 498, 540 }, { 556, 482 }, { 624, 430 }, { 700, 388 }, { 784, 360 } }, false);
}

void DrawPoints::DrawPairs(const std::string& pairs)
{
    static const Pattern signs("[\\[\\],]+");
    DoDraw(PointsOf(signs.Replace(pairs, " ")), true);
}

void DrawPoints::DoDraw(const List<Vec2>& points, bool flag)
{
    for (size_t i = 0; i < points.size(); ++i) {
        QuillDebug::Log(Format("{0}: {1}", i, Show(points[i])));
        Copy(flag ? pre1 : pre2, points[i]);
        if (i)
            PointTool::inst->CreateLine(points[i], points[i - 1], flag);
    }
}

}

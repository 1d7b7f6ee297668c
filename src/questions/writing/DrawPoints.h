#pragma once
#include "engine/scene/Node.h"

// For those who work on the strokes: outlines as markers and lines on a panel. No lesson opens them.
namespace QuillbayTemplate {

using namespace engine;

// Draws a line as a stretched picture, of the first or the second kind.
class PointTool : public Component {
    HAS_FIELDS
public:
    static inline Ptr<PointTool> inst; // the last one that was made
    Ptr<Node> m_LinePfb, m_LinePfb2;

    void WhenCreated() override { inst = this; }
    Ptr<Node> CreateLine(Vec3 start, Vec3 end, bool flag);

    static Vec3 GetBetweenPoint(Vec3 start, Vec3 end, float percent) { return Mix(start, end, percent); }
    static Vec2 GetBetweenPoint(Vec2 start, Vec2 end) { return (start + end) / 2; }
    static float GetAngle(Vec3 start, Vec3 end); // from the line's direction to straight down
};

// The key K draws two outlines.
class DrawPoints : public Component {
    HAS_FIELDS
public:
    Ptr<Node> pre1, pre2; // markers of the first and the second kind

    void EveryFrame() override;
    void DoDraw(const List<Vec2>& points, bool flag);

    // Other ways to note points, to try out: middle lines, and pairs in brackets.
    void DrawMiddleLines();
    void DrawPairs(const std::string& pairs = "[317,812],[342,786],[356,742],[340,690]");
};

}

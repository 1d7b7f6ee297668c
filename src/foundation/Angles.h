#pragma once
#include "engine/scene/Node.h"

// Angles in degrees, and distances.
namespace QuillbayTemplate::Utils {

using namespace engine;

float GetLineAngle(Vec3 start, Vec3 end); // turns the line onto the x axis
float angle_180(Vec2 form, Vec2 to); // from the x axis to the line, -180 for one straight to the left
Vec2 DrawRound(const Node& transform, float angel, float lenth); // on a circle around the node
float PointToLine(Vec2 to, Vec2 from, Vec2 position);
inline bool AreEqual(double value1, double value2) { return value1 == value2; }
inline bool GreaterThan(double value1, double value2) { return value1 > value2; }
inline bool GreaterOrEqualThan(double value1, double value2) { return value1 >= value2; }

}

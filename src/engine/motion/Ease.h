#pragma once
#include "engine/core/Fields.h"

namespace engine {

// How far a motion has come when a part of its time has passed, both from 0 to 1.
using Ease = std::function<float(float)>;

namespace Eases {
float Linear(float t);
float OutQuad(float t); // the usual one
float InOutCubic(float t);
float OutBack(float t); // goes a little beyond its end
float InBack(float t);
float OutElastic(float t);
}

// A smooth line through points that a template names: curve="(0, 0), (0.6, 1.1), (1, 1)". It can be an Ease.
struct Curve {
    List<Vec2> points; // it never leaves the range between two neighbours

    float operator()(float x) const { return At(x, false); }
    float At(float x, bool restsAtEnds) const; // level in its first and last point, as repeated motions like it
    bool operator==(const Curve&) const = default;
};
bool ParseValue(std::string_view text, Curve& value);
std::string PrintValue(const Curve& value);
bool ReadValue(const Json& json, Curve& value);
void WriteValue(const Curve& value, Json& json);

}

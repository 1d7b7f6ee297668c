#pragma once
#include <cmath>
#include <string>
#include <string_view>

// x to the right, y up, z away from the viewer; angles in degrees, counter-clockwise.
namespace engine {

struct Vec2 {
    float x = 0, y = 0;

    Vec2 operator+(Vec2 o) const { return { x + o.x, y + o.y }; }
    Vec2 operator-(Vec2 o) const { return { x - o.x, y - o.y }; }
    Vec2 operator-() const { return { -x, -y }; }
    Vec2 operator*(float f) const { return { x * f, y * f }; }
    Vec2 operator/(float f) const { return { x / f, y / f }; }
    Vec2 operator*(Vec2 o) const { return { x * o.x, y * o.y }; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    bool operator==(const Vec2&) const = default;
    float Length() const { return std::hypot(x, y); }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    Vec3() = default;
    Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) { }
    Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) { }

    Vec2 XY() const { return { x, y }; }
    Vec3 operator+(Vec3 o) const { return { x + o.x, y + o.y, z + o.z }; }
    Vec3 operator-(Vec3 o) const { return { x - o.x, y - o.y, z - o.z }; }
    Vec3 operator-() const { return { -x, -y, -z }; }
    Vec3 operator*(float f) const { return { x * f, y * f, z * f }; }
    Vec3 operator/(float f) const { return { x / f, y / f, z / f }; }
    Vec3& operator+=(Vec3 o) { return *this = *this + o; }
    Vec3& operator-=(Vec3 o) { return *this = *this - o; }
    bool operator==(const Vec3&) const = default;
    float Length() const { return std::hypot(x, y, z); }
};

template<class T>
T Mix(const T& from, const T& to, float part)
{
    return from + (to - from) * part;
}

struct Rect { // from the lower left corner
    float x = 0, y = 0, width = 0, height = 0;

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Centre() const { return { x + width / 2, y + height / 2 }; }
    Vec2 Size() const { return { width, height }; }
    bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    bool operator==(const Rect&) const = default;
};

struct Margins {
    float left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Margins&) const = default;
};

struct Colour { // 0 to 1
    float r = 1, g = 1, b = 1, a = 1;

    Colour operator+(Colour o) const { return { r + o.r, g + o.g, b + o.b, a + o.a }; }
    Colour operator-(Colour o) const { return { r - o.r, g - o.g, b - o.b, a - o.a }; }
    Colour operator*(float f) const { return { r * f, g * f, b * f, a * f }; }
    bool operator==(const Colour&) const = default;
    static Colour Bytes(int r, int g, int b, int a = 255) { return { r / 255.f, g / 255.f, b / 255.f, a / 255.f }; }
};

// Moves, turns and scales; no perspective.
struct Matrix {
    Vec3 x { 1, 0, 0 }, y { 0, 1, 0 }, z { 0, 0, 1 }, origin;

    static Matrix Of(Vec3 position, Vec3 rotation, Vec3 scale); // turned about z, then x, then y
    Vec3 Turn(Vec3 v) const { return x * v.x + y * v.y + z * v.z; }
    Vec3 operator*(Vec3 p) const { return Turn(p) + origin; }
    Matrix operator*(const Matrix& o) const { return { Turn(o.x), Turn(o.y), Turn(o.z), *this * o.origin }; }
    Matrix Inverse() const; // all 0 when the width or the height is 0
    Vec3 Scale() const; // lengths of the axes, the last one negative for a mirrored matrix
    Vec3 Rotation() const; // as Of takes it
    bool operator==(const Matrix&) const = default;
};

}

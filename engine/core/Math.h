#pragma once
#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <limits>

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Matrix = glm::mat4;

/// Degrees about the three axes, counter-clockwise; the turn about z comes first, then x, then y. In data one number is z alone.
struct Angles : Vec3 {
    using Vec3::Vec3;
    Angles(const Vec3& angles = Vec3(0)) : Vec3(angles) {}
    Angles(float flat) : Vec3(0, 0, flat) {}
};
/// In data one number counts for all three axes, two for x and y.
struct Scale : Vec3 {
    using Vec3::Vec3;
    Scale(const Vec3& scale = Vec3(1)) : Vec3(scale) {}
};

/// A rectangle by two corners, y upwards; in data four numbers, or two for a point.
struct Box {
    Vec2 from{0}, to{0};
    Vec2 Size() const { return to - from; }
    Vec2 Middle() const { return (from + to) / 2.0f; }
    Vec2 At(Vec2 share) const { return from + share * Size(); }
    bool Has(Vec2 point) const { return point.x >= from.x && point.y >= from.y && point.x < to.x && point.y < to.y; }
    Box Cut(const Box& other) const { return {max(from, other.from), min(to, other.to)}; }
    Box Join(const Box& other) const { return {min(from, other.from), max(to, other.to)}; }
    bool IsEmpty() const { return to.x <= from.x || to.y <= from.y; }
    bool operator==(const Box&) const = default;
};

inline Vec2 operator*(const Matrix& place, Vec2 point) { return Vec2(place * Vec4(point, 0, 1)); }
inline Vec3 operator*(const Matrix& place, Vec3 point) { return Vec3(place * Vec4(point, 1)); }
/// The upright box around the moved one.
inline Box operator*(const Matrix& place, const Box& box) {
    const Vec2 a = place * box.from, b = place * box.to, c = place * Vec2(box.from.x, box.to.y), d = place * Vec2(box.to.x, box.from.y);
    return {min(min(a, b), min(c, d)), max(max(a, b), max(c, d))};
}

/// Straight colour, 0 to 1. In data the name of a palette colour, with an opacity behind it if there is one: "ink" or "ink 0.5";
/// or three or four numbers.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    Color Faded(float alpha) const { return {r, g, b, a * alpha}; }
    bool operator==(const Color&) const = default;
};
inline Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }

/// Equal but for what calculations round off.
inline bool IsAbout(float a, float b) {
    return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}

/// From one value to another by a share; the same name for all that can be blended.
inline float Blend(float from, float to, float share) { return from + (to - from) * share; }
inline double Blend(double from, double to, float share) { return from + (to - from) * share; }
inline Vec2 Blend(Vec2 from, Vec2 to, float share) { return from + (to - from) * share; }
inline Vec3 Blend(Vec3 from, Vec3 to, float share) { return from + (to - from) * share; }
inline Color Blend(Color from, Color to, float share) {
    return {Blend(from.r, to.r, share), Blend(from.g, to.g, share), Blend(from.b, to.b, share), Blend(from.a, to.a, share)};
}

Quat ToQuat(const Angles& angles);
/// Each angle from 0 to 360.
Angles ToAngles(const Quat& turn);

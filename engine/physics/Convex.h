#pragma once
#include "engine/core/Math.h"
#include <array>
#include <span>
#include <vector>

inline float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

/// What is left of a place when the world is seen from the front.
struct Affine {
    Vec2 x{1, 0}, y{0, 1}, at{0};
    Affine() = default;
    Affine(Vec2 x, Vec2 y, Vec2 at) : x(x), y(y), at(at) {}
    explicit Affine(const Matrix& place) : x(place[0]), y(place[1]), at(place[3]) {}
    /// A plain turn, in radians.
    Affine(float turn, Vec2 at) : x(std::cos(turn), std::sin(turn)), y(-x.y, x.x), at(at) {}

    Vec2 Turn(Vec2 way) const { return x * way.x + y * way.y; }
    Vec2 operator*(Vec2 point) const { return Turn(point) + at; }
    Affine operator*(const Affine& inner) const { return {Turn(inner.x), Turn(inner.y), *this * inner.at}; }
    bool operator==(const Affine&) const = default;
    /// Scaled to nothing: no inverse.
    bool IsFlat() const { return std::abs(Cross(x, y)) < 1e-8f; }
    Affine Inverse() const;
};

/// A convex piece of a shape: up to 8 corners, counter-clockwise, swollen by a radius. So it is a circle, a line, a capsule or a polygon.
struct Convex {
    static constexpr std::size_t MOST = 8;
    /// What is nearer than this touches.
    static constexpr float TOUCH = 1e-5f;

    std::array<Vec2, MOST> corners;
    int count = 0;
    float radius = 0;
    Box bounds;

    explicit Convex(std::span<const Vec2> corners, float radius = 0);
    Convex Swollen(float by) const;
    /// Across the longest diagonal; a line's length, a round piece's radius.
    float Thickness() const;
    float Area() const;
    bool Has(Vec2 point) const;
    /// The point itself when it is inside.
    Vec2 Nearest(Vec2 point) const;
    /// How far a point gets from 'from' along the unit vector 'along' until it hits; below 0 if it does not. From inside it is 0.
    float Cast(Vec2 from, Vec2 along, float reach, Vec2& normal) const;

private:
    Vec2 NearestInCore(Vec2 point) const;
};

Box BoundsOf(std::span<const Convex> pieces);
/// How far two pieces are apart, 0 when they overlap; 'middle' is halfway between their nearest points.
float Gap(const Convex& a, const Convex& b, Vec2& middle);

using Path = std::vector<Vec2>;
/// Cuts an area with several closed borders into convex pieces. A border inside another one is a hole.
std::vector<Path> CutConvex(const std::vector<Path>& borders);

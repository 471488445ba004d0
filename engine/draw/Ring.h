#pragma once
#include "engine/core/Math.h"

namespace draw {

struct Vertex;

/// A corner of a flat shape. Place: pixels, and how far it lies behind the eye; at: a place in the texture.
struct Corner { Vec3 place; Vec2 at; };

/// A convex shape, corner by corner.
struct Ring {
    static constexpr int MOST = 16;         ///< a cut to a box adds up to four
    Corner corners[MOST];
    int count = 0;

    void Add(const Corner& corner) { corners[count++] = corner; }
    Box Around() const;
    /// Leaves what lies in the box.
    void Cut(const Box& box);
    /// How many quads it takes to draw it.
    int Quads() const { return (count - 1) / 2; }
    void Fill(Vertex* quads, std::uint32_t color, std::uint32_t mask) const;
};

}

#pragma once
#include "engine/core/Math.h"
#include "engine/data/Asset.h"
#include <boost/describe/class.hpp>
#include <map>
#include <vector>

/// A small surface in space, described by hand: its corners, where each lies in the picture (shares, upwards), and its triangles, counter-
/// clockwise as seen from outside. Its shapes move corners: a mouth that opens, a smile.
class Mesh : public Asset {
public:
    struct Moved {
        int corner = 0;
        Vec3 by{0};
        BOOST_DESCRIBE_CLASS(Moved, (), (corner, by), (), ())
    };

    std::vector<Vec3> corners;
    std::vector<Vec2> at;
    std::vector<int> triangles;             ///< three corners each
    std::map<std::string, std::vector<Moved>> shapes;

    /// Whether a triangle (its first index) names three corners that are there.
    bool IsWhole(std::size_t triangle) const;
    /// The corners with some of each shape, from 0 to 100.
    std::vector<Vec3> Shaped(const std::map<std::string, float>& weights) const;

    BOOST_DESCRIBE_CLASS(Mesh, (), (corners, at, triangles, shapes), (), ())
};

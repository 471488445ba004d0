#pragma once
#include "engine/data/Asset.h"
#include "engine/core/SceneObject.h"
#include <boost/describe/class.hpp>

/// In data [x, y] for a smooth point, { "at": [x, y], "corner": true }, or with handles of its own, seen from the point.
struct SplinePoint {
    Vec3 at{0};
    bool corner = false;
    std::optional<Vec3> in, out;
};
void Read(const Value& value, SplinePoint& point);

/// The course of a path, for all objects that use it.
class SplineShape : public Asset {
public:
    std::vector<SplinePoint> points;
    bool isClosed = false;
    BOOST_DESCRIBE_CLASS(SplineShape, (), (points, isClosed), (), ())
};

/// A path in the world. Shares count by length: 0.5 is half of the way. Places are the world's.
class Spline : public Component {
public:
    Ref<SplineShape> shape;
    std::vector<SplinePoint> points;                ///< of its own, if it has no shape
    bool isClosed = false;

    Vec3 At(double share) const;
    /// One unit long, forwards.
    Vec3 Direction(double share) const;
    double Length(double from = 0, double to = 1) const;
    /// The share that lies a distance further on; within 0 and 1.
    double Travel(double from, double distance) const;
    /// The share whose point is nearest, between two shares.
    double Nearest(const Vec3& point, double from = 0, double to = 1) const;
    /// After its points were changed; where it stands is noticed.
    void Rebuild() { _samples.clear(); }

private:
    using Point = glm::dvec3;
    struct Sample { Point at; double length; };     // length: from the beginning
    const std::vector<Sample>& Samples() const;
    /// The sample before a share, and how far it is from there to the next.
    std::pair<std::size_t, double> Find(double share) const;

    mutable std::vector<Sample> _samples;
    mutable Matrix _place{0};

    BOOST_DESCRIBE_CLASS(Spline, (Component), (shape, points, isClosed, Rebuild), (), ())
};

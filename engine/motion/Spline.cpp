/*
 * Turns the points of a path into a chain of short straight pieces in the world, each sample with
 * its length from the beginning. All questions are answered on that chain: a share is multiplied
 * by the whole length, and Find looks up the piece it falls in. The chain is built on first use
 * and kept until the object's matrix changes or Rebuild empties it.
 */
#include "Spline.h"
#include "engine/data/Describe.h"

BOOST_DESCRIBE_STRUCT(SplinePoint, (), (at, corner, in, out))
ASSET(SplineShape);
COMPONENT(Spline);

constexpr int STEPS = 32;                           // between two points

void Read(const Value& value, SplinePoint& point) {
    if (value.IsList()) Read(value, point.at);
    else Read<SplinePoint>(value, point);
}

const std::vector<Spline::Sample>& Spline::Samples() const {
    const Matrix place = Object().ToWorld();
    // Only the matrix is compared, so a change of shape, points or isClosed needs Rebuild.
    if (!_samples.empty() && place == _place) return _samples;
    _place = place;
    _samples.clear();
    const auto& all = shape ? shape->points : points;
    const bool isRound = shape ? shape->isClosed : isClosed;
    // A closed path has one more piece, from the last point back to the first: four points make 4
    // pieces, or 3 when open.
    const int count = int(all.size()), pieces = isRound ? count : count - 1;
    // From here on there is at least one sample, which the callers rely on when they take the
    // first or last.
    if (count == 0) throw std::runtime_error("the path has no points");
    // Neighbours beyond the ends wrap round on a closed path; on an open one the end point stands
    // in for its missing neighbour.
    const auto point = [&](int i) -> const SplinePoint& { return all[std::size_t(isRound ? (i + count) % count : std::clamp(i, 0, count - 1))]; };
    // A handle of its own wins, a corner has none, and a smooth point gets a sixth of the way
    // between its neighbours. For neighbours at x 0 and 6 and a point at 3, the handles lie at 4
    // (out) and 2 (in).
    const auto handle = [&](int i, const std::optional<Vec3>& own, float way) {
        const SplinePoint& one = point(i);
        return own ? one.at + *own : one.corner ? one.at : one.at + (point(i + 1).at - point(i - 1).at) * (way / 6);
    };
    const auto add = [&](const Vec3& at) {
        const Point world(place * at);
        _samples.push_back({world, _samples.empty() ? 0 : _samples.back().length + distance(world, _samples.back().at)});
    };
    add(point(0).at);
    for (int i = 0; i < pieces; ++i) {
        const Vec3 a = point(i).at, b = handle(i, point(i).out, 1), c = handle(i + 1, point(i + 1).in, -1), d = point(i + 1).at;
        // Starts at 1, because step 0 is the end of the piece before and is in the list already.
        for (int step = 1; step <= STEPS; ++step) {
            const float t = float(step) / STEPS, s = 1 - t;
            add(s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d);
        }
    }
    return _samples;
}

std::pair<std::size_t, double> Spline::Find(double share) const {
    const auto& samples = Samples();
    if (samples.size() < 2) return {0, 0};
    const double length = std::clamp(share, 0.0, 1.0) * samples.back().length;
    // The search leaves out the first and last sample, so next always has one before it and is
    // never past the end, even for share 1. With lengths 0, 2, 6 and share 0.5 the length is 3,
    // and the result is sample 1 and (3 - 2) / 4 = 0.25.
    const auto next = std::upper_bound(samples.begin() + 1, samples.end() - 1, length, [](double length, const Sample& one) { return length < one.length; });
    const double from = next[-1].length, step = next->length - from;
    return {std::size_t(next - samples.begin() - 1), step > 0 ? (length - from) / step : 0};
}

Vec3 Spline::At(double share) const {
    const auto [sample, part] = Find(share);
    const auto& samples = Samples();
    return samples.size() < 2 ? samples[0].at : mix(samples[sample].at, samples[sample + 1].at, part);
}

Vec3 Spline::Direction(double share) const {
    const auto& samples = Samples();
    const std::size_t sample = Find(share).first;
    const Point way = samples.size() < 2 ? Point(0) : samples[sample + 1].at - samples[sample].at;
    // Points that coincide have no direction; x stands in, since normalizing a zero vector would
    // give no usable numbers.
    return length(way) > 0 ? normalize(way) : Point(1, 0, 0);
}

// Negative if to lies before from.
double Spline::Length(double from, double to) const { return (std::clamp(to, 0.0, 1.0) - std::clamp(from, 0.0, 1.0)) * Samples().back().length; }

double Spline::Travel(double from, double distance) const {
    const double length = Samples().back().length;
    return std::clamp(from + (length > 0 ? distance / length : 0), 0.0, 1.0);
}

// Drops the point onto each straight piece and keeps the closest hit; of equal ones the first
// stays. Expects from to be no greater than to, as the clamp needs an ordered range. If no piece
// qualifies, as on a path without length, the answer is from.
double Spline::Nearest(const Vec3& point, double from, double to) const {
    const auto& samples = Samples();
    const double all = samples.back().length;
    double nearest = HUGE_VAL, share = from;
    for (std::size_t i = 0; i + 1 < samples.size(); ++i) {
        const Sample &a = samples[i], &b = samples[i + 1];
        const double step = b.length - a.length;
        if (step <= 0 || b.length < from * all || a.length > to * all) continue;
        // The position along the piece, held within the part of it that lies between the two
        // shares. If a piece runs from length 2 to 6 and the range begins at 3, it cannot be less
        // than 0.25.
        const double part = std::clamp(dot(Point(point) - a.at, b.at - a.at) / (step * step), std::max(0.0, (from * all - a.length) / step), std::min(1.0, (to * all - a.length) / step));
        if (const double away = distance(Point(point), mix(a.at, b.at, part)); away < nearest) {
            nearest = away;
            share = (a.length + part * step) / all;
        }
    }
    return share;
}

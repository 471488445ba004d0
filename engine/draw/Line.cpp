/*
 * Paints a line as quads cut from one picture of a disc. Measure turns the points into stops with
 * their distance from the start, Piece cuts out a stretch, the whole or one dash, and divides its
 * long parts, and paintPiece lays quads along it. Distances stay those of the whole line
 * throughout, so widths and colours run on across dashes and pieces. With round corners a stretch
 * is first split at its corners, and the round ends of the pieces cover the joints.
 */
#include "Line.h"
#include "Spread.h"
#include "Studio.h"
#include "View.h"
#include "engine/data/Describe.h"

COMPONENT(Line);

static constexpr float SHARPEST = 2;                        // how far a corner may stick out, in half widths
static constexpr float SMOOTH = 0.9f;                       // the cosine of a bend that is no corner
static constexpr float PIECES = 60;                         // at least so many along a line of several colours or widths
static constexpr float MOST_DASHES = 10000;                 // finer ones look like one line, and would never end

namespace {
/// A point on the way, as far from the start as it says.
struct Stop { Vec3 place; float at; };

std::vector<Stop> Measure(const Line& line) {
    std::vector<Stop> way;
    const auto add = [&](const Vec3& point) {
        const float step = way.empty() ? 0 : distance(way.back().place, point);
        // Points on the same spot are dropped, since a direction between them couldn't be
        // normalized.
        if (way.empty() || step > 1e-6f) way.push_back({point, way.empty() ? 0 : way.back().at + step});
    };
    for (const Vec3& point : line.points) add(point);
    if (line.isClosed && line.points.size() > 2) add(line.points[0]);
    return way;
}

/// The stops between two distances, both ends included, none of the pieces longer than 'longest'.
std::vector<Stop> Piece(const std::vector<Stop>& way, float from, float to, float longest) {
    // With stops at 0, 10 and 20, from 5 to 12 and 'longest' 4, this gives 5, 9, 10 and 12. The
    // slack of 0.1% keeps rounding from adding a tiny last piece.
    std::vector<Stop> part;
    const auto add = [&](const Stop& stop) {
        if (!part.empty())
            for (const Stop start = part.back(); stop.at - part.back().at > longest * 1.001f;) {
                const float at = part.back().at + longest;
                part.push_back({glm::mix(start.place, stop.place, (at - start.at) / (stop.at - start.at)), at});
            }
        part.push_back(stop);
    };
    for (std::size_t i = 1; i < way.size(); ++i) {
        const Stop &a = way[i - 1], &b = way[i];
        const auto between = [&](float at) { return Stop{glm::mix(a.place, b.place, (at - a.at) / (b.at - a.at)), at}; };
        if (b.at <= from || a.at >= to) continue;
        if (part.empty()) add(between(std::max(from, a.at)));
        add(between(std::min(to, b.at)));
    }
    return part;
}

std::vector<std::vector<Stop>> SplitAtCorners(const std::vector<Stop>& way) {
    std::vector<std::vector<Stop>> pieces(1);
    for (std::size_t i = 0; i < way.size(); ++i) {
        pieces.back().push_back(way[i]);
        const bool isInside = i > 0 && i + 1 < way.size();
        // The corner's stop ends one piece and starts the next, so both get a round end there. The
        // limit is a bend of about 26 degrees.
        if (isInside && dot(normalize(way[i].place - way[i - 1].place), normalize(way[i + 1].place - way[i].place)) < SMOOTH) pieces.push_back({way[i]});
    }
    return pieces;
}
}

float Line::Length() const {
    const auto way = Measure(*this);
    return way.empty() ? 0 : way.back().at;
}

Box Line::Area() const {
    if (points.empty()) return {};
    Box area{points[0], points[0]};
    for (const Vec3& point : points) area = area.Join({point, point});
    // A corner may reach SHARPEST half widths from its point: 0.1 for a width of 0.1.
    const Vec2 edge(widths.empty() ? 0 : *std::max_element(widths.begin(), widths.end()) * SHARPEST / 2);
    return {area.from - edge, area.to + edge};
}

void Line::Paint(const View& view, draw::Studio& studio) {
    const auto way = Measure(*this);
    if (way.size() < 2 || widths.empty()) return;
    // A quad has one colour, so a line of length 6 with two colours is cut into pieces of about
    // 0.1 at most.
    const float length = way.back().at, longest = widths.size() > 1 || colors.size() > 1 ? length / PIECES : length;
    // A white disc: its middle column is the line's body, its halves are the ends, and its soft rim the line's.
    const draw::Region disc = studio.art.Get("shapes/disc", *std::max_element(widths.begin(), widths.end()) * view.PixelsPerUnit()).region;
    const Vec2 rim = disc.texel, middle = (disc.from + disc.to) / 2.0f;
    // Half the width, plus the one texel by which 'top' and 'foot' lie outside the disc: 0.55 for
    // a disc 20 high.
    const float wider = (1 + 2 / float(disc.height)) / 2;
    const float top = disc.from.y - rim.y, foot = disc.to.y + rim.y;

    const auto paintPiece = [&](const std::vector<Stop>& part, bool isRing) {
        const std::size_t count = part.size();
        std::vector<Vec2> sides(count);                     // from the line's middle to its left edge
        for (std::size_t i = 0; i < count; ++i) {
            const auto way = [&](std::size_t a, std::size_t b) { return normalize(Vec2(part[b].place - part[a].place)); };
            // A ring's last stop lies on its first, so each takes the missing direction from
            // across the seam and both get the same corner.
            const Vec2 in = i > 0 ? way(i - 1, i) : isRing ? way(count - 2, count - 1) : way(0, 1), out = i + 1 < count ? way(i, i + 1) : isRing ? way(0, 1) : in;
            const Vec2 across = Vec2(-in.y - out.y, in.x + out.x);
            const float bend = dot(across, across);
            // Before the width comes in: straight on, 'bend' is 4 and the side has length 1; at a
            // right angle it is 2 and the length 1.41, which makes a full point. Turns beyond 120
            // degrees are held at SHARPEST, and a turn straight back takes the incoming side.
            sides[i] = (bend > 1e-4f ? across * std::min(2 / bend, SHARPEST / std::sqrt(bend)) : Vec2(-in.y, in.x)) * Spread(widths, part[i].at / length) * wider;
        }
        const auto tint = [&](float at) {
            draw::Tint tint = Tint();
            tint.color = tint.color * Spread(colors, at / length);
            return tint;
        };
        for (std::size_t i = 1; i < count; ++i) {
            const Vec3 a(part[i - 1].place), b(part[i].place), left(sides[i - 1], 0), right(sides[i], 0);
            view.Quad(disc, {a + left, b + right, a - left, b - right}, {{middle.x, top}, {middle.x, top}, {middle.x, foot}, {middle.x, foot}}, tint((part[i - 1].at + part[i].at) / 2));
        }
        if (isRing) return;
        const auto end = [&](const Stop& stop, Vec2 side, float way, float edge) {
            const Vec3 across(side, 0), out = Vec3(side.y, -side.x, 0) * way;
            view.Quad(disc, {stop.place + across, stop.place + across + out, stop.place - across, stop.place - across + out},
                      {{middle.x, top}, {edge, top}, {middle.x, foot}, {edge, foot}}, tint(stop.at));
        };
        end(part.front(), sides.front(), -1, disc.from.x - rim.x);
        end(part.back(), sides.back(), 1, disc.to.x + rim.x);
    };
    const auto paint = [&](const std::vector<Stop>& part, bool isRing) {
        if (!hasRoundCorners) return paintPiece(part, isRing);
        for (const auto& piece : SplitAtCorners(part)) paintPiece(piece, false);
    };
    if (dash <= 0 || gap <= 0 || dash + gap < length / MOST_DASHES) return paint(Piece(way, 0, length, longest), isClosed);
    const float start = std::fmod(dashStart, dash + gap);
    // Begins up to one period early, so that a dash begun before the line shows its rest: dash 2,
    // gap 1 and dashStart 5 give -1, and that dash is painted from 0 to 1.
    for (float at = start > 0 ? start - dash - gap : start; at < length; at += dash + gap)
        if (const auto part = Piece(way, std::max(at, 0.0f), std::min(at + dash, length), longest); part.size() > 1) paint(part, false);
}

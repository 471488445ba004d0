/*
 * Turns the path data in a drawing's text into strokes of spline points. ReadStrokes cuts out each
 * path and gives it to a Pen of its own, which follows the commands and keeps its current point in
 * drawing coordinates, while the stored points are relative to MIDDLE. A Pen throws at what it
 * can't read, and ReadStrokes then returns no strokes at all, not even those already read.
 */
#include "Strokes.h"
#include "engine/core/World.h"
#include "engine/draw/DrawingFiles.h"
#include "engine/draw/Sprite.h"
#include <charconv>

namespace KivoWorld::Playables::CategoryGames::Tracing {

// The leading space keeps the search from matching inside a longer attribute name, such as id.
static constexpr std::string_view PATH = " d=\"";

namespace {
/// Reads one path, letter by letter.
class Pen {
public:
    explicit Pen(std::string_view way) : _way(way) {}

    Stroke Follow() {
        for (; !_way.empty(); _way.remove_prefix(std::min(_way.size(), _way.find_first_not_of(" ,")))) {
            if (std::isalpha(static_cast<unsigned char>(_way[0]))) {
                _kind = _way[0];
                _way.remove_prefix(1);
            }
            // _kind outlasts its letter, so "L 1 2 3 4" draws two lines.
            Step();
        }
        return std::move(_stroke);
    }

private:
    void Step() {
        switch (_kind) {
            case 'M': _at = Point(); return _stroke.push_back({Place(_at), true, {}, {}});
            case 'L': return LineTo(Point());
            case 'H': return LineTo({Number(), _at.y});
            case 'V': return LineTo({_at.x, Number()});
            case 'C': {
                const Vec2 leaving = Point(), arriving = Point(), to = Point();
                // The first control point belongs to the previous point, the second to the new
                // one, each as an offset from its own point.
                _stroke.back().out = Place(leaving) - Place(_at);
                _stroke.push_back({Place(to), true, Place(arriving) - Place(to), {}});
                _at = to;
                return;
            }
            default: throw std::runtime_error(std::string("a stroke is made of M, L, H, V and C, not of '") + _kind + "'");
        }
    }

    void LineTo(Vec2 to) {
        // Dropping lines without length leaves "M 5 5 L 5 5" with a single point, which is what
        // IsDot looks for.
        if (to != _at) _stroke.push_back({Place(to), true, {}, {}});
        _at = to;
    }

    Vec2 Point() {
        const float x = Number();
        return {x, Number()};
    }

    float Number() {
        _way.remove_prefix(std::min(_way.size(), _way.find_first_not_of(" ,")));
        float number = 0;
        // from_chars skips no spaces, hence the trimming above; it stops where the number ends, so
        // "10-5" gives 10, then -5.
        const auto [rest, error] = std::from_chars(_way.data(), _way.data() + _way.size(), number);
        if (error != std::errc{}) throw std::runtime_error("a stroke lacks a number");
        _way.remove_prefix(std::size_t(rest - _way.data()));
        return number;
    }

    // Turns y over as well: (300, 260) lands 100 / UNITS above the origin.
    static Vec3 Place(Vec2 point) { return Vec3(point.x - MIDDLE.x, MIDDLE.y - point.y, 0) / Sprite::UNITS; }

    std::string_view _way;
    char _kind = 0;
    Vec2 _at{0};
    Stroke _stroke;
};
}

std::vector<Stroke> ReadStrokes(const std::string& drawing) {
    const std::string_view text = The<draw::DrawingFiles>().Get(drawing).text;
    std::vector<Stroke> all;
    try {
        for (auto at = text.find(PATH); at != text.npos; at = text.find(PATH, at)) {
            at += PATH.size();
            all.push_back(Pen(text.substr(at, text.find('"', at) - at)).Follow());
        }
    } catch (const std::runtime_error& problem) {
        Log::Error(problem.what(), drawing);
        return {};
    }
    return all;
}

}

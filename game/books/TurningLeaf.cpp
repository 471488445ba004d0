/*
 * Paints a page in motion from the pictures of two sheets. OnLateUpdate puts the sheets where the
 * turn needs them: at either end one lies and the other is away, and in between both are turning
 * and fill their pictures. Paint then lays down the two flat halves, the shadow and the bent leaf,
 * in this order, as each covers what came before.
 */
#include "TurningLeaf.h"
#include "engine/data/Describe.h"
#include "engine/draw/Studio.h"
#include "engine/draw/View.h"
#include <numbers>

namespace KivoWorld::Books {

COMPONENT(TurningLeaf);

static constexpr int STRIPS = 48, ROWS = 4;
static constexpr float AHEAD = 0.12f;                   // the lower corner runs ahead, too
static constexpr float DARKEST = 0.18f, SHADOW = 0.14f;

void TurningLeaf::OnLateUpdate() {
    const bool isTurning = turn > 0 && turn < 1;
    _first->Put(isTurning ? Sheet::TURNING : turn <= 0 ? Sheet::LYING : Sheet::AWAY);
    _second->Put(isTurning ? Sheet::TURNING : turn >= 1 ? Sheet::LYING : Sheet::AWAY);
}

/// From the middle outwards each strip leans by its own angle. Far ones first.
std::vector<TurningLeaf::Cell> TurningLeaf::Bent() const {
    // A stiff leaf gets no leading corner, so it stays flat.
    const float corner = bend > 0 ? AHEAD : 0, width = _size.x / 2 / STRIPS, height = _size.y / ROWS;
    const auto slope = [&](float strip, float row) {
        // At turn 0 no share is above 0, at turn 1 none is below 1, so the leaf begins and ends
        // flat. Halfway, with bend 0.5, the lower row has 0.31 at the middle and 0.81 at the edge:
        // about 68 and 128 degrees.
        const float share = turn * (1 + bend + corner) - bend * (1 - strip / STRIPS) - corner * row / ROWS;
        return std::acos(1 - 2 * std::clamp(share, 0.0f, 1.0f));                    // so the edge keeps under the finger
    };
    std::vector<Cell> cells;
    Vec3 line[ROWS + 1], next[ROWS + 1];
    for (int row = 0; row <= ROWS; ++row) line[row] = {0, -_size.y / 2 + height * float(row), 0};
    for (int strip = 0; strip < STRIPS; ++strip) {
        for (int row = 0; row <= ROWS; ++row) {
            const float lean = slope(float(strip) + 0.5f, float(row));
            // Each strip starts where the one before it ended, so the leaf has no gaps and keeps
            // its width.
            next[row] = line[row] + Vec3(std::cos(lean) * width, 0, -std::sin(lean) * width);
        }
        for (int row = 0; row < ROWS; ++row)
            cells.push_back({{line[row + 1], next[row + 1], line[row], next[row]}, -line[row].z - next[row].z, slope(float(strip) + 0.5f, ROWS / 2.0f), strip, row});
        std::ranges::copy(next, line);
    }
    std::ranges::stable_sort(cells, {}, &Cell::height);
    return cells;
}

void TurningLeaf::Paint(const View& view, draw::Studio&) {
    if (turn <= 0 || turn >= 1 || !_first->Picture() || !_second->Picture()) return;
    const draw::Region first = _first->Picture()->Region(), second = _second->Picture()->Region();
    const auto grey = [&](float light) { return draw::Tint(color * Color{light, light, light, 1}); };
    const Vec2 half = _size / 2.0f;
    view.Draw(first, {-half, {0, half.y}}, grey(firstShade), {{0, 0}, {0.5f, 1}});
    view.Draw(second, {{0, -half.y}, half}, grey(secondShade), {{0.5f, 0}, {1, 1}});

    const std::vector<Cell> cells = Bent();
    // Sorting has moved the cells, so the outer lower one must be sought; its last corner is the
    // tip of the leaf.
    const auto edge = std::ranges::find_if(cells, [](const Cell& cell) { return cell.strip == STRIPS - 1 && cell.row == 0; });
    const Vec3 tip = edge->corners[3];
    // z is negative above the page, so height pushes the shadow to the right: a tip at x 1 and z
    // -5 reaches to 1.6.
    const float reach = std::clamp(tip.x - tip.z * 0.12f, -half.x, half.x);         // it throws a shadow to the right
    const float from = std::min(reach, 0.0f), to = std::max(reach, 0.0f);           // on what lies there, not on the floor beside it
    view.Draw(reach > 0 ? second : first, {{from, -half.y}, {to, half.y}}, draw::Tint({0.196f, 0.106f, 0.255f, SHADOW * std::min(1.0f, -tip.z)}),
              {{0.5f + from / _size.x, 0}, {0.5f + to / _size.x, 1}});

    for (const Cell& cell : cells) {
        // Past upright the back is seen, which carries the second picture.
        const bool isFront = cell.slope < std::numbers::pi_v<float> / 2;
        const draw::Region& picture = isFront ? first : second;
        const auto at = [&](int strip, int row) {
            // The front runs from the middle to the right, the back to the left: strip 24 is at
            // 0.75 or 0.25.
            const float across = 0.5f + (isFront ? 0.5f : -0.5f) * float(strip) / STRIPS;
            return glm::mix(picture.from, picture.to, (Vec2(across, 1 - float(row) / ROWS) - picture.trimAt) / picture.trimSize);
        };
        const int strip = cell.strip, row = cell.row;
        view.Quad(picture, {cell.corners[0], cell.corners[1], cell.corners[2], cell.corners[3]}, {at(strip, row + 1), at(strip + 1, row + 1), at(strip, row), at(strip + 1, row)},
                  grey((isFront ? firstShade : secondShade) * (1 - DARKEST * std::sin(cell.slope))));
    }
}

}

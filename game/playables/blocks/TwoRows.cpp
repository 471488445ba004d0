/*
 * Rearranges the active pieces when the window turns high and sends them home when it turns wide
 * again. The remembered row is also the state: while it is empty, nothing is broken up.
 */
#include "TwoRows.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"

namespace KivoWorld::Playables {

COMPONENT(TwoRows);

void TwoRows::OnUpdate() {
    const bool isHigh = The<Stage>().IsHigh();
    if (isHigh != _longRow.empty()) return;
    if (!isHigh) {
        for (const auto& [piece, home] : std::exchange(_longRow, {})) piece->MoveHome(home);
        return;
    }
    for (const auto& piece : _pieces)
        if (piece->Object().IsActiveItself()) _longRow.emplace_back(piece, piece->CachedPosition);
    std::ranges::sort(_longRow, {}, [](const auto& one) { return one.second.x; });
    // With five pieces and at most three in a row, the upper row gets three at -2, 0 and 2, and
    // the lower one two at -1 and 1, each centred on x = 0.
    const int count = int(_longRow.size()), upper = count > _most ? (count + 1) / 2 : count;
    for (int i = 0; i < count; ++i) {
        const bool isUpper = i < upper;
        const auto& [piece, home] = _longRow[std::size_t(i)];
        const float column = isUpper ? float(i) - float(upper - 1) / 2 : float(i - upper) - float(count - upper - 1) / 2;
        piece->MoveHome({column * _apart, home.y - (isUpper ? 0 : _down)});
    }
}

}

/*
 * Keeps the path of one insect as a list of cells and draws it with two lines: the body through
 * the cells, and a tip from the last cell to the finger. Path and body points grow and shrink
 * together, one point for each cell.
 */
#include "NeonLine.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

COMPONENT(NeonLine);

void NeonLine::Setup(GridIndex origin, SceneObject& parent, const CellTable& cells, Vec2 scale, float distance) {
    _originIndex = origin;
    _cells = cells;
    Object().SetParent(parent, Keep::WorldPlace);
    // Points are offsets from the origin in cells.
    Object().rotation = Angles();                           // insects stand upright also when the maze lies on its side
    _pathGridIndexesList.clear();
    _lineBody->points.clear();
    AddPathSegment(origin);
    ResetTip(origin);
    _cellScale = scale;
    _distanceBetweenCells = distance;
}

void NeonLine::AddPathSegment(GridIndex index) {
    _pathGridIndexesList.push_back(index);
    _lineBody->points.push_back(PointOf(index));
}

void NeonLine::AddSingleSegment(GridIndex index) {
    AddPathSegment(index);
    OnAddSegment(index);
    ResetTip(index);
}

bool NeonLine::AddSingleSegment(GridIndex index, Vec2 position) {
    // Brings the finger into the line's units. With origin (1, 1), cell (2, 1), scale 2 and
    // position (0.4, 0), the point is (1.2, 0); that is more than 1 from the origin, so the cell
    // joins.
    const Vec2 point = position / _cellScale + Vec2(PointOf(index));
    if (index != LastSegment() && IsFarFromLastCell(point)) {
        AddSingleSegment(index);
        return true;
    }
    _lineTip->points.back() = Vec3(point, 0);
    return false;
}

void NeonLine::RemoveMultipleSegments(GridIndex index) {
    const auto found = std::ranges::find(_pathGridIndexesList, index);
    if (found == _pathGridIndexesList.end()) return;
    // The given cell itself stays, so the origin is never removed.
    const auto kept = std::size_t(found - _pathGridIndexesList.begin()) + 1;
    while (_pathGridIndexesList.size() > kept) {
        // Told from the end backwards, while the cell is still on the path.
        OnRemoveSegment(_pathGridIndexesList.back());
        _pathGridIndexesList.pop_back();
    }
    _lineBody->points.resize(kept);
    ResetTip(index);
}

void NeonLine::PlayGlowEffect() {
    for (const GridIndex& index : _pathGridIndexesList)
        if (const auto cell = _cells.At(index)) cell->PlayEffects();
}

void NeonLine::StopGlowEffect() {
    for (const GridIndex& index : _pathGridIndexesList)
        if (const auto cell = _cells.At(index)) cell->StopEffects();
}

}

#pragma once
#include "Cell.h"
#include "GridDetector.h"
#include "engine/draw/Line.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

/// The way that the child draws from an insect, from cell to cell. It always begins at the insect's own.
class NeonLine : public Component {
public:
    Event<GridIndex> OnAddSegment, OnRemoveSegment;

    void Setup(GridIndex origin, SceneObject& parent, const CellTable& cells, Vec2 scale, float distance);
    void AddSingleSegment(GridIndex index);
    /// Only when the finger, as seen from that cell, is far enough from the last one; until then the tip follows it.
    bool AddSingleSegment(GridIndex index, Vec2 position);
    /// What comes after that cell.
    void RemoveMultipleSegments(GridIndex index);
    void RemoveAllSegments() { RemoveMultipleSegments(_originIndex); }
    GridIndex LastSegment() const { return _pathGridIndexesList.back(); }
    bool IsRenderringLine() const { return _pathGridIndexesList.size() > 1; }
    bool IsContainIndex(GridIndex index) const { return std::ranges::find(_pathGridIndexesList, index) != _pathGridIndexesList.end(); }
    void PlayGlowEffect();
    void StopGlowEffect();

private:
    void AddPathSegment(GridIndex index);
    void ResetTip(GridIndex index) { _lineTip->points = {PointOf(index), PointOf(index)}; }
    bool IsFarFromLastCell(Vec2 point) const { return distance(Vec2(PointOf(LastSegment())), point) > _distanceBetweenCells; }
    /// Cells, as seen from the first.
    Vec3 PointOf(GridIndex index) const { return Vec3(Vec2(index - _originIndex), 0); }

    Ref<Line> _lineBody, _lineTip;                  // the tip leads to the finger
    CellTable _cells;
    GridIndex _originIndex{0, 0};
    std::vector<GridIndex> _pathGridIndexesList;
    Vec2 _cellScale{1};
    float _distanceBetweenCells = 1;

    BOOST_DESCRIBE_CLASS(NeonLine, (Component), (), (), (_lineBody, _lineTip))
};

}

#pragma once
#include "Insect.h"
#include "SwipeMazeConfig.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

/// The maze: builds the board, and makes steps of what a finger does on it, from one insect to its partner.
class SwipeMazeController : public Component {
public:
    Event<> OnConnected, OnDisconnected;

    void Setup(const SwipeMazeConfig& config);
    /// The hand shows the way of a pair that is still apart, round stones and other ways. In a maze where not all can meet it goes from one insect
    /// to its partner, or to a free cell.
    void HintAtNextPair();
    Ref<Collider> HintCollider() const { return _hintCollider; }
    Ref<SceneObject> HintTargetTransform() const { return _hintTargetTransform; }
    const CellTable& Cells() const { return _cells; }
    const InsectBuilder& Insects() const { return _insectBuilder; }

private:
    struct Step { CellBasicProperty from, to; GridIndex index; Vec2 position; };

    void OnDestroy() override;
    void InstantiateAndSetupCells(const std::vector<CellsInformation>& rows, Vec2 cellSize);
    int WallMask(const Cell& cell) const;
    void HandleSetupGoals();
    void OnReachedGoal();
    void OnEndLevel();
    void ToggleGameInteraction(bool active) const { _cells.Each([&](Cell& cell) { cell.ToggleInteraction(active); }); }
    void FadeCellBorders(bool fadeIn) const { _cells.Each([&](Cell& cell) { cell.FadeBorder(fadeIn); }); }

    void OnCellTouchDown(KivTouch& touch, GridIndex index);
    void OnCellTouching(KivTouch& touch, GridIndex index, Vec2 position);
    void OnRelease(KivTouch& touch) { if (touch.fingerId == _fingerId) ReleaseCell(); }
    void GlobalOnTouching(KivTouch& touch);
    void OnAddSegment(GridIndex index, int clueId, int insectId);
    void OnRemoveSegment(GridIndex index, int clueId, int insectId);

    /// One step beside the corner, if there is room on one side.
    bool GoRoundCorner(GridIndex& index, Vec2& position) const;
    void StepFromWay(const Step& step);
    void StepFromInsect(const Step& step);
    bool IsAdjacent(GridIndex index) const { return _gridDetector.IsNeighbor(_previousInsect->NeonRenderingLine().LastSegment(), index); }
    bool IsOpen() const { return !_completedInsect || _completedInsect->ClueID != _previousInsect->ClueID; }
    void Extend(const Step& step);
    void Follow(const Step& step);
    void CutBack(const Step& step);
    void TakeOver(const Step& step);
    void Bump(const Step& step);
    void BreakOff(int clueId, Insect& insect);
    bool TryAddSegment(GridIndex index, Vec2 position);
    void ReleaseCell();
    void UpdateGoalState(int clueId, bool isJoined);

    Ref<KivCommon::SoundInfo> _bugTappedSound, _bugDroppedSound;
    Ref<SceneObject> _insectRoot, _grid;
    Ref<InsectsLibrary> _insectsLibrary;
    std::vector<Ref<SceneObject>> _cellPrefabs;     // templates
    Layers _gridLayer;                              // where cells are found, whatever else lies there

    int _fingerId = KivTouch::NO_FINGER;
    GridDetector _gridDetector;
    InsectBuilder _insectBuilder;
    std::optional<GridIndex> _startTouchIndex, _previousTouchIndex;
    Ref<Insect> _completedInsect, _previousInsect;
    CellTable _cells;
    std::map<int, bool> _gameGoalState;             // by clue: whether the pair is joined
    std::vector<std::vector<GridIndex>> _solution;
    Ref<Spline> _hintWay;
    Ref<Collider> _hintCollider;
    Ref<SceneObject> _hintTargetTransform;

    BOOST_DESCRIBE_CLASS(SwipeMazeController, (Component), (), (), (_bugTappedSound, _bugDroppedSound, _insectRoot, _grid, _insectsLibrary, _cellPrefabs, _gridLayer))
};

}

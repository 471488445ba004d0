/*
 * Builds a grid of cells from rows of data and turns a finger's moves over them into ways between
 * two insects of one clue. A touch on an insect's cell begins a stroke; after that, each cell
 * touched is compared with the previous one, and the pair of states decides whether the way grows,
 * is cut back, is wiped or is finished. Insects report their segments through events, and these
 * set cells to Occupied or Available, so a step reads what earlier steps left behind. ReleaseCell
 * ends a stroke and decides whether the pair counts as joined; UpdateGoalState passes that on to
 * score, skill points and listeners.
 */
#include "SwipeMazeController.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "game/core/helpers/GridBuilder.h"
#include "game/core/helpers/SortedRaycaster.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

using Core::Helpers::SortedRaycaster;
using Presentation::SoundManagerGame;

COMPONENT(SwipeMazeController);

// The board

void SwipeMazeController::Setup(const SwipeMazeConfig& config) {
    if (const auto game = MinigameController::Instance()) {
        game->OnReachedGoalAction.Add(this, &SwipeMazeController::OnReachedGoal);
        game->OnEndLevelAction.Add(this, &SwipeMazeController::OnEndLevel);
        game->OnResetLevelAction.Add(this, &SwipeMazeController::HandleSetupGoals);
    }
    KivInput::Instance()->OnTouching.Add(this, &SwipeMazeController::GlobalOnTouching);
    const Vec2 cellSize(config.CellWidth(), config.CellHeight());
    // Cells come first: the insect builder is given the filled table and the detector, and the
    // solution and hints are read against them later.
    InstantiateAndSetupCells(config.CellsInfos(), cellSize);
    _insectBuilder = InsectBuilder(_cells, _gridDetector, cellSize, _insectsLibrary);
    for (const auto& insect : _insectBuilder.BuildInsect(*_insectRoot)) {
        // Insects of one clue share an entry, so the map counts clues and not insects. False means
        // apart.
        _gameGoalState.try_emplace(insect->ClueID, false);
        insect->OnAddSegment.Add(this, &SwipeMazeController::OnAddSegment);
        insect->OnRemoveSegment.Add(this, &SwipeMazeController::OnRemoveSegment);
    }
    _solution = config.Solution();
    std::tie(_hintCollider, _hintTargetTransform) = _insectBuilder.GetRandomInsectTarget();
    if (!_hintTargetTransform) std::tie(_hintCollider, _hintTargetTransform) = _insectBuilder.GetRandomInsectNearestPath();
    _hintWay = World::Get().MakeObject(*_grid, "Way").Add<Spline>();
}

void SwipeMazeController::InstantiateAndSetupCells(const std::vector<CellsInformation>& rows, Vec2 cellSize) {
    using namespace Core::Helpers;
    // x counts rows and y the cells of a row, so three rows of five cells give (3, 5). The length
    // is taken from the first row, and the others must be at least as long, since they are read up
    // to size.y below.
    const GridIndex size{int(rows.size()), rows.empty() ? 0 : int(rows.front().CellsProperties.size())};
    _gridDetector = GridDetector(size);
    std::vector<std::vector<bool>> isThere;
    for (const auto& row : rows) {
        auto& line = isThere.emplace_back();
        for (const auto& cell : row.CellsProperties) line.push_back(cell.CellState != CellStateEnum::Disable);
    }
    GridBuilder builder(_cellPrefabs, size, cellSize, *_grid, StartCorner::LowerMiddle, StartAxis::Vertical);
    builder.Build(isThere);
    _cells.cells.assign(std::size_t(size.x), std::vector<Ref<Cell>>(std::size_t(size.y)));
    for (int x = 0; x < size.x; ++x)
        for (int y = 0; y < size.y; ++y) {
            const auto& tile = builder.TilesObjects[std::size_t(x)][std::size_t(y)];
            const auto cell = tile ? tile->Get<Cell>() : nullptr;
            // A place without a tile keeps the empty reference from the assign above, which is why
            // lookups in the table are tested before use.
            if (!cell) continue;
            tile->name = "Cell_" + std::to_string(x) + "_" + std::to_string(y);
            tile->scale = Vec3(cellSize, 1);
            cell->Initialize();
            // A copy, so that the index can be set from the place in the grid, whatever the data
            // holds.
            CellBasicProperty property = rows[std::size_t(x)].CellsProperties[std::size_t(y)];
            property.CellIndex = {x, y};
            cell->Setup(property);
            cell->OnCellTouch.Add(this, &SwipeMazeController::OnCellTouchDown);
            cell->OnCellTouching.Add(this, &SwipeMazeController::OnCellTouching);
            cell->OnCellRelease.Add(this, &SwipeMazeController::OnRelease);
            _cells.cells[std::size_t(x)][std::size_t(y)] = cell;
        }
    // A second pass, because a cell's neighbours can be looked up once the whole table is filled;
    // within the loop above, later cells would still seem to be missing.
    _cells.Each([&](Cell& cell) { cell.RecordValidNeighbours(WallMask(cell)); });
}

// Despite the name, a direction's bit is set where there is a neighbouring cell, not where there
// is none.
int SwipeMazeController::WallMask(const Cell& cell) const {
    int mask = 0;
    for (const auto& [direction, offset] : GridDetector::DirectionsDic)
        if (_cells.At(cell.Property().CellIndex + offset)) mask |= int(direction);
    return mask;
}

void SwipeMazeController::OnDestroy() { OnEndLevel(); }

void SwipeMazeController::HandleSetupGoals() {
    // One goal for each clue: eight insects in four pairs raise the goal by four, which matches
    // the single point that UpdateGoalState gives for a joined pair.
    for (std::size_t i = 0; i < _gameGoalState.size(); ++i) LevelGoalTracker::Instance()->IncreaseGoal();
    ToggleGameInteraction(true);
}

void SwipeMazeController::OnReachedGoal() {
    ToggleGameInteraction(false);
    MinigameController::Instance()->OnReachedGoalAction.Remove(this, &SwipeMazeController::OnReachedGoal);
}

// Comes both from the event and from OnDestroy, so it may run twice, and the controller may be
// gone by then.
void SwipeMazeController::OnEndLevel() {
    const auto game = MinigameController::Instance();
    if (!game) return;
    game->OnEndLevelAction.Remove(this, &SwipeMazeController::OnEndLevel);
    game->OnResetLevelAction.Remove(this, &SwipeMazeController::HandleSetupGoals);
}

// The cell remembers whose segment lies on it, and later steps find the insect by these two ids.
// ReleaseCell counts a pair only if the partner's cell still reads Insect after its segment was
// added.
void SwipeMazeController::OnAddSegment(GridIndex index, int clueId, int insectId) {
    if (const auto cell = _cells.At(index)) cell->UpdateCell(CellStateEnum::Occupied, clueId, insectId);
}

void SwipeMazeController::OnRemoveSegment(GridIndex index, int clueId, int insectId) {
    if (const auto cell = _cells.At(index)) cell->UpdateCell(CellStateEnum::Available, clueId, insectId);
}

// A finger

void SwipeMazeController::OnCellTouchDown(KivTouch& touch, GridIndex index) {
    // One finger draws at a time; others are ignored until ReleaseCell gives the finger up.
    if (_fingerId != KivTouch::NO_FINGER) return;
    _previousInsect = _completedInsect = nullptr;
    _startTouchIndex.reset();
    _previousTouchIndex.reset();
    const auto cell = _cells.At(index);
    if (!cell || cell->Property().CellState != CellStateEnum::Insect) return;
    SoundManagerGame::PlaySfx(_bugTappedSound, Object());
    _fingerId = touch.fingerId;
    _startTouchIndex = index;
    const int clue = cell->Property().ClueId;
    // Starting again from either insect undoes a joined pair: the score goes back first, then both
    // insects lose their segments, as the old way may belong to the partner.
    UpdateGoalState(clue, false);
    for (const auto& insect : _insectBuilder.GetInsects(clue)) insect->NeonRenderingLine().RemoveAllSegments();
}

// Insects, blockers, disabled cells and holes do not count as room beside a corner.
static bool CanBeEntered(const Ref<Cell>& cell) {
    return cell && (cell->Property().CellState == CellStateEnum::Available || cell->Property().CellState == CellStateEnum::Occupied);
}

// Replaces a diagonal step by a straight one. From (2, 3) to (3, 4) it tries (3, 3) first and then
// (2, 4); if neither can be entered, index and position stay as they were. The previous index must
// be set.
bool SwipeMazeController::GoRoundCorner(GridIndex& index, Vec2& position) const {
    const GridIndex last = *_previousTouchIndex, way = index - last;
    const auto size = Vec2(_cells.At(last)->Object().scale);
    if (CanBeEntered(_cells.At({index.x, last.y}))) {
        position.y += size.y * float(way.y);
        index.y = last.y;
        return true;
    }
    if (!CanBeEntered(_cells.At({last.x, index.y}))) return false;
    position.x += size.x * float(way.x);
    index.x = last.x;
    return true;
}

void SwipeMazeController::OnCellTouching(KivTouch& touch, GridIndex index, Vec2 position) {
    if (touch.fingerId != _fingerId || !_startTouchIndex) return;
    if (!_previousTouchIndex) _previousTouchIndex = _startTouchIndex;
    const GridIndex way = abs(index - *_previousTouchIndex);
    // A finger that skips a cell ends the stroke: (2, 3) to (4, 3) gives a way of (2, 0). Resting
    // in one cell gives (0, 0) and goes on as a step.
    if (way.x > 1 || way.y > 1) return ReleaseCell();
    if (way == GridIndex(1, 1) && !GoRoundCorner(index, position)) return;
    // Both properties are copied, so the handlers decide by the states before this step, even
    // while segment events change the cells.
    const Step step{_cells.At(*_previousTouchIndex)->Property(), _cells.At(index)->Property(), index, position};
    _previousInsect = _insectBuilder.GetInsect(step.from.ClueId, step.from.InsectId);
    // A free cell names no insect whose way could go on, so the segment is offered to the insect
    // where the stroke began.
    if (step.from.CellState == CellStateEnum::Available) TryAddSegment(index, position);
    else if (!_previousInsect) return;
    else if (step.from.CellState == CellStateEnum::Occupied) StepFromWay(step);
    else if (step.from.CellState == CellStateEnum::Insect) StepFromInsect(step);
}

void SwipeMazeController::StepFromWay(const Step& step) {
    // Adjacency is measured from the last segment of the way, which need not be the previous cell.
    // IsOpen is false once this stroke has completed the same clue.
    const bool isSameKind = step.to.ClueId == step.from.ClueId, canGoOn = IsAdjacent(step.index) && IsOpen();
    switch (step.to.CellState) {
    case CellStateEnum::Available: return canGoOn ? Extend(step) : void(TryAddSegment(step.index, step.position));
    case CellStateEnum::Insect:
        if (!isSameKind) return;
        if (step.to.InsectId == step.from.InsectId) {       // back where it began
            // The way is wiped but the stroke lives on, with the insect's cell as the previous
            // one, so the finger can set out again without lifting.
            BreakOff(step.from.ClueId, *_previousInsect);
            _previousTouchIndex = step.index;
        } else if (canGoOn) {
            _previousInsect->NeonRenderingLine().AddSingleSegment(step.index);
            _previousTouchIndex = step.index;
            // Must be set before ReleaseCell, which wipes the way of a previous insect that is not
            // the completed one.
            _completedInsect = _previousInsect;
            ReleaseCell();
        } else TryAddSegment(step.index, step.position);
        return;
    case CellStateEnum::Occupied:
        // Moving within the same cell updates the segment's position; another cell of the own way
        // means that the finger went back.
        if (isSameKind) return step.index == step.from.CellIndex ? Follow(step) : CutBack(step);
        if (canGoOn) TakeOver(step);
        return;
    case CellStateEnum::Blocker: return Bump(step);
    case CellStateEnum::Disable: return;
    }
}

void SwipeMazeController::StepFromInsect(const Step& step) {
    // Setting out from an insect starts the clue afresh, so a way already drawn for it is wiped,
    // unless the completed insect has that clue.
    if (const auto drawn = _insectBuilder.GetRenderringInsect(step.from.ClueId); drawn && (!_completedInsect || _completedInsect->ClueID != drawn->ClueID))
        BreakOff(step.from.ClueId, *drawn);
    const bool isSameKind = step.to.ClueId == step.from.ClueId, isAdjacent = IsAdjacent(step.index), canGoOn = isAdjacent && IsOpen();
    switch (step.to.CellState) {
    case CellStateEnum::Available:
        // Next to the way but already completed, nothing happens; StepFromWay would try to add the
        // segment here.
        if (canGoOn) Extend(step);
        else if (!isAdjacent) TryAddSegment(step.index, step.position);
        return;
    case CellStateEnum::Insect:
        if (!isSameKind) return;
        if (step.to.InsectId != step.from.InsectId) {
            if (!canGoOn) return;
            // Two insects side by side, as at (2, 3) and (2, 4), are joined without a cell between
            // them. The stroke is not ended here, so the pair counts when ReleaseCell runs.
            _completedInsect = _previousInsect;
        }
        return Follow(step);
    case CellStateEnum::Occupied:
        if (isSameKind) return CutBack(step);
        if (canGoOn) TakeOver(step);
        return;
    case CellStateEnum::Blocker: return Bump(step);
    case CellStateEnum::Disable: return;
    }
}

void SwipeMazeController::Follow(const Step& step) {
    // If the line refuses the segment, the previous index stays, and the next step is measured
    // from the old cell.
    if (_previousInsect->NeonRenderingLine().AddSingleSegment(step.index, step.position)) _previousTouchIndex = step.index;
}

void SwipeMazeController::Extend(const Step& step) {
    Follow(step);
    UpdateGoalState(step.from.ClueId, false);
    _completedInsect = nullptr;
}

void SwipeMazeController::CutBack(const Step& step) {
    UpdateGoalState(step.from.ClueId, false);
    _previousInsect->NeonRenderingLine().RemoveMultipleSegments(step.index);
    _completedInsect = nullptr;
    _previousTouchIndex = step.index;
}

void SwipeMazeController::TakeOver(const Step& step) {
    // The crossed way is removed before the own one grows. The other way round, OnRemoveSegment
    // would set the cell back to Available after the new segment had claimed it.
    UpdateGoalState(step.to.ClueId, false);
    if (const auto other = _insectBuilder.GetInsect(step.to.ClueId, step.to.InsectId)) other->NeonRenderingLine().RemoveAllSegments();
    Extend(step);
}

// Running into a blocker ends the stroke, and ReleaseCell wipes the unfinished way.
void SwipeMazeController::Bump(const Step& step) {
    _cells.At(step.index)->PlayBounce();
    ReleaseCell();
}

// Leaves the previous index alone; a caller that goes on from another cell has to set it.
void SwipeMazeController::BreakOff(int clueId, Insect& insect) {
    UpdateGoalState(clueId, false);
    insect.NeonRenderingLine().RemoveAllSegments();
    _completedInsect = nullptr;
}

bool SwipeMazeController::TryAddSegment(GridIndex index, Vec2 position) {
    if (!_previousTouchIndex || !_startTouchIndex) return false;
    const CellBasicProperty& start = _cells.At(*_startTouchIndex)->Property();
    const auto insect = _insectBuilder.GetInsect(start.ClueId, start.InsectId);
    if (!insect || !insect->NeonRenderingLine().AddSingleSegment(index, position)) return false;
    _previousTouchIndex = index;
    return true;
}

void SwipeMazeController::ReleaseCell() {
    _fingerId = KivTouch::NO_FINGER;                        // the last pair ends all touches, and this one would come here again
    if (_completedInsect) {
        // The end of the way is checked again: a way from insect 1 of clue 5 counts if its last
        // cell holds another insect of clue 5, not if it is back at insect 1.
        const CellBasicProperty& last = _cells.At(_completedInsect->NeonRenderingLine().LastSegment())->Property();
        if (last.CellState == CellStateEnum::Insect && last.ClueId == _completedInsect->ClueID && last.InsectId != _completedInsect->InsectID)
            UpdateGoalState(last.ClueId, true);
    }
    if (_previousInsect && _previousInsect != _completedInsect) {
        SoundManagerGame::PlaySfx(_bugDroppedSound, Object());
        _previousInsect->NeonRenderingLine().RemoveAllSegments();
    }
    _previousInsect = _completedInsect = nullptr;
    _startTouchIndex.reset();
    _previousTouchIndex.reset();
    FadeCellBorders(false);
}

void SwipeMazeController::GlobalOnTouching(KivTouch& touch) {
    if (!_startTouchIndex) return;
    const Vec2 place(Camera::Main()->ToWorld(touch.touchPosition, 0));
    // While a stroke is on, borders show when the finger is over no collider of the grid layer;
    // ReleaseCell fades them out again.
    FadeCellBorders(!SortedRaycaster::RaycastForwardUnsorted<Collider>(place, _gridLayer));
}

// Pairs

void SwipeMazeController::UpdateGoalState(int clueId, bool isJoined) {
    const auto state = _gameGoalState.find(clueId);
    // Steps call this freely, because nothing happens unless the state changes. Joining a joined
    // pair again adds no second point, and breaking one that is apart costs nothing.
    if (state == _gameGoalState.end() || state->second == isJoined) return;
    state->second = isJoined;
    const auto tracker = LevelGoalTracker::Instance();
    const auto skill = PlayerSkillPointsToAdd::Instance();
    if (tracker) isJoined ? tracker->IncreaseScore() : tracker->DecreaseScore();
    for (const auto& insect : _insectBuilder.GetInsects(clueId)) isJoined ? insect->PlaySuccessfulInsect() : insect->PlayFailedInsect();
    if (skill) isJoined ? skill->OnCorrectAction() : skill->OnWrongAction();
    (isJoined ? OnConnected : OnDisconnected)();
}

void SwipeMazeController::HintAtNextPair() {
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    hints->ClearHints();
    if (_solution.empty() && _hintTargetTransform) hints->AddHintDrag(_hintTargetTransform, _hintCollider, 0);
    // Each way starts on an insect, so its first cell gives the clue, which must be in the goal
    // map. With no solution, or with all pairs joined, the search finds nothing and no trace is
    // added.
    const auto way = std::ranges::find_if(_solution, [&](const auto& one) { return !_gameGoalState.at(_cells.At(one.front())->Property().ClueId); });
    if (way == _solution.end()) return;
    // One spline serves all traces, so the points of the last hint have to go first.
    _hintWay->points.clear();
    for (const GridIndex& index : *way) _hintWay->points.push_back({_cells.At(index)->Object().position, true, {}, {}});
    _hintWay->Rebuild();
    hints->AddHintTrace(_hintWay, 0);
}

}

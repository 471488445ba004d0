/*
 * Reads a maze from a drawn picture or a list of cells, solves it, and sets up a level with it.
 * SwipeMazeConfig gives the cells by row and line, MazeSolver searches them for ways that join all
 * pairs without crossing, and SwipeMazeLevelBuilder hands the configuration to the controller. The
 * rule at the end runs the solver over the mazes of the difficulty settings and tells which ones
 * fail.
 */
#include "SwipeMazeConfig.h"
#include "SwipeMazeController.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include <cctype>

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

ASSET(SwipeMazeConfig);
ASSET(SwipeMazeLevelBuilder);

// Letters are insects and their case tells the two apart: 'c' is clue 2 with id 0, 'C' clue 2 with
// id 1. A digit is an obstacle of that number, a blank no cell, and anything else a free one.
static CellBasicProperty CellOf(char sign) {
    CellBasicProperty cell;
    if (std::isalpha(sign)) {
        cell.CellState = CellStateEnum::Insect;
        cell.ClueId = std::tolower(sign) - 'a';
        cell.InsectId = std::isupper(sign) ? 1 : 0;
    } else if (std::isdigit(sign)) {
        cell.CellState = CellStateEnum::Blocker;
        cell.ObstacleId = sign - '0';
    } else cell.CellState = sign == ' ' ? CellStateEnum::Disable : CellStateEnum::Available;
    return cell;
}

std::vector<CellsInformation> SwipeMazeConfig::CellsInfos() const {
    // With nothing drawn, the maze is 7 rows of 5 free cells.
    if (_picture.empty() && _cellsInfomation.empty()) return std::vector(GridForEditor::RowCount, CellsInformation{std::vector(GridForEditor::LineCount, CellOf('.'))});
    if (_picture.empty()) return _cellsInfomation;
    // The first string sets the number of rows; longer strings are cut to it and shorter ones
    // filled up with blanks.
    std::vector<CellsInformation> rows(_picture.front().size());
    // Strings are read from the last to the first, because y goes upwards: in "a." above ".A", 'a'
    // lands at (0, 1) and 'A' at (1, 0).
    for (std::size_t row = 0; row < rows.size(); ++row)
        for (std::size_t line = _picture.size(); line-- > 0;) rows[row].CellsProperties.push_back(CellOf(row < _picture[line].size() ? _picture[line][row] : ' '));
    return rows;
}

/// Tries all ways, pair after pair.
class MazeSolver {
public:
    explicit MazeSolver(const std::vector<CellsInformation>& rows) : _detector({int(rows.size()), rows.empty() ? 0 : int(rows.front().CellsProperties.size())}) {
        for (int x = 0; x < int(rows.size()); ++x)
            for (int y = 0; y < int(rows[std::size_t(x)].CellsProperties.size()); ++y) {
                const CellBasicProperty& cell = rows[std::size_t(x)].CellsProperties[std::size_t(y)];
                // Insects' cells are not free, so no way can run through another insect.
                if (cell.CellState == CellStateEnum::Available) _free.insert({x, y});
                if (cell.CellState == CellStateEnum::Insect) _pairs[cell.ClueId].push_back({x, y});
            }
        for (const auto& [clue, pair] : _pairs) _order.push_back(clue);
    }
    // Empty means no solution, no insects, a clue that hasn't exactly two, or a search that ran
    // out of steps. A search uses up _free, so a solver serves for one call.
    std::vector<std::vector<GridIndex>> Solve() {
        const bool areAllTwo = std::ranges::all_of(_pairs, [](const auto& pair) { return pair.second.size() == 2; });
        if (_order.empty() || !areAllTwo || !Begin(0)) return {};
        return _ways;
    }

private:
    // Counted over all pairs together, so that a hard maze ends as unsolved instead of running on.
    static constexpr int PATIENCE = 200000;         // steps
    using Place = std::pair<int, int>;
    static Place Key(GridIndex at) { return {at.x, at.y}; }
    GridIndex Goal(std::size_t pair) { return _pairs[_order[pair]][1]; }

    // Starts the way of one pair; once every pair has its way, the maze is solved. On failure it
    // takes its way back, so _ways stays in step with the pair numbers.
    bool Begin(std::size_t pair) {
        if (pair == _order.size()) return true;
        const GridIndex start = _pairs[_order[pair]][0];
        _ways.push_back({start});
        if (Join(pair, start)) return true;
        _ways.pop_back();
        return false;
    }
    bool Join(std::size_t pair, GridIndex at) {
        if (++_steps > PATIENCE) return false;
        const GridIndex goal = Goal(pair);
        // Beside the goal, no detour is tried: it would only take more cells from the later pairs,
        // so if they fail now they would fail then too.
        if (_detector.IsNeighbor(at, goal)) {
            _ways[pair].push_back(goal);
            if (Begin(pair + 1)) return true;
            _ways[pair].pop_back();
            return false;
        }
        if (!CanReach(at, goal)) return false;
        // Gives up early when the way so far cuts off a later pair.
        for (std::size_t other = pair + 1; other < _order.size(); ++other)
            if (!CanReach(_pairs[_order[other]][0], Goal(other))) return false;
        auto ways = _detector.GetNeighbors(at);
        // Cells nearer to the goal go first, which tends to find a way in fewer steps.
        std::ranges::stable_sort(ways, {}, [&](GridIndex way) { return std::abs(way.x - goal.x) + std::abs(way.y - goal.y); });
        for (const GridIndex& way : ways) {
            // Erasing both tests that the cell is free and takes it; it is put back below if the
            // way fails.
            if (_free.erase(Key(way)) == 0) continue;
            _ways[pair].push_back(way);
            if (Join(pair, way)) return true;
            _ways[pair].pop_back();
            _free.insert(Key(way));
        }
        return false;
    }
    bool CanReach(GridIndex from, GridIndex to) const {
        std::set<Place> seen{Key(from)};
        std::vector<GridIndex> open{from};
        while (!open.empty()) {
            const GridIndex at = open.back();
            open.pop_back();
            // The goal holds an insect and is never free, so reaching a cell beside it is what
            // counts.
            if (_detector.IsNeighbor(at, to)) return true;
            for (const GridIndex& next : _detector.GetNeighbors(at))
                if (_free.contains(Key(next)) && seen.insert(Key(next)).second) open.push_back(next);
        }
        return false;
    }

    GridDetector _detector;
    std::set<Place> _free;
    std::map<int, std::vector<GridIndex>> _pairs;   // by clue
    std::vector<int> _order;
    std::vector<std::vector<GridIndex>> _ways;
    int _steps = 0;
};

std::vector<std::vector<GridIndex>> SwipeMazeConfig::Solution() const { return MazeSolver(CellsInfos()).Solve(); }

std::shared_ptr<const IMinigameParameters> SwipeMazeLevelBuilder::GetRandomParameters(const PlayedMinigame& played) {
    for (const auto& parameters : played.MinigameParameters)
        if (const auto* known = dynamic_cast<const SwipeMazeConfig*>(parameters.get()); known == _swipeMazeConfiguration.Get()) {
            Log::Error("DUPLICATED swipe maze configuration on the same session!!", CLASS_NAME);
            return nullptr;
        }
    // This shared pointer owns nothing and deletes nothing, so it is good only while the asset
    // stays loaded.
    return {std::shared_ptr<void>(), _swipeMazeConfiguration.Get()};           // the world keeps its assets
}

void SwipeMazeLevelBuilder::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    const auto controller = cache.Object().GetBelow<SwipeMazeController>();
    if (!controller) return;
    // Parameters of another type throw std::bad_cast here. Setup comes before the first hint, and
    // each connected pair then asks for the next.
    controller->Setup(dynamic_cast<const SwipeMazeConfig&>(*parameters));
    controller->HintAtNextPair();
    controller->OnConnected.Add(controller.Get(), &SwipeMazeController::HintAtNextPair);
}

// The variable exists only so that the rule is added during static initialization.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    if (!World::Get().resources.Has("data/maze/Difficulties.json")) return;
    const auto& levels = World::Get().Load<DifficultyPool>("data/maze/Difficulties");
    for (int i = 0; i < levels.DifficultyCount(); ++i)
        for (const auto& generator : levels.GetDifficultySettings(i).GetLevelGenerators()) {
            const auto ways = dynamic_cast<const SwipeMazeLevelBuilder&>(*generator).Maze().Solution();
            if (ways.empty()) tell(generator->Path() + ": not all pairs can meet");
            // A way of two cells is just start and goal, with no free cell between them to draw
            // through.
            if (std::ranges::any_of(ways, [](const auto& way) { return way.size() == 2; })) tell(generator->Path() + ": two who sit side by side have no way to go");
        }
});

}

/*
 * Answers which cells of a rectangular grid touch each other, and holds the cells themselves in a
 * table by index. GridDetector knows only the size, so its neighbours may still be places where
 * CellTable has null.
 */
#pragma once
#include "Cell.h"

namespace KivoWorld::Playables::CategoryGames::SwipeMaze {

// Each side is a bit of its own, so that several fit in one mask: Left and Up together make 5.
enum class GridDirections { Left = 1, Right = 2, Up = 4, Down = 8 };
BOOST_DESCRIBE_ENUM(GridDirections, Left, Right, Up, Down)

/// The size of a maze that nobody has drawn yet.
struct GridForEditor { static constexpr int RowCount = 7, LineCount = 5; };

/// Who lies beside whom.
class GridDetector {
public:
    // The order here is also the order in which GetNeighbors lists cells.
    static constexpr std::pair<GridDirections, GridIndex> DirectionsDic[]{
        {GridDirections::Left, {-1, 0}}, {GridDirections::Right, {1, 0}}, {GridDirections::Up, {0, 1}}, {GridDirections::Down, {0, -1}}};

    explicit GridDetector(GridIndex gridSize = {0, 0}) : _gridSize(gridSize) {}
    bool IsValidIndex(GridIndex index) const { return index.x >= 0 && index.x < _gridSize.x && index.y >= 0 && index.y < _gridSize.y; }
    std::vector<GridIndex> GetNeighbors(GridIndex index) const {
        std::vector<GridIndex> all;
        for (const auto& [direction, offset] : DirectionsDic)
            if (IsValidIndex(index + offset)) all.push_back(index + offset);
        return all;
    }
    // Only the target is checked against the grid. A sum of 1 rules out the cell itself (0) and
    // diagonals (2).
    bool IsNeighbor(GridIndex current, GridIndex target) const { return IsValidIndex(target) && std::abs(current.x - target.x) + std::abs(current.y - target.y) == 1; }

private:
    GridIndex _gridSize;
};

/// By row and line; null where there is no cell.
struct CellTable {
    std::vector<std::vector<Ref<Cell>>> cells;
    Ref<Cell> At(GridIndex index) const {
        // Each row is measured by itself, so rows may differ in length.
        return index.x >= 0 && index.x < int(cells.size()) && index.y >= 0 && index.y < int(cells[std::size_t(index.x)].size()) ? cells[std::size_t(index.x)][std::size_t(index.y)] : nullptr;
    }
    template <class Work> void Each(const Work& work) const {
        for (const auto& row : cells)
            for (const auto& cell : row)
                if (cell) work(*cell);
    }
};

}

/*
 * Computes the places of a grid's tiles and fills them with instances of templates. Both Build
 * functions walk the grid through VisitTiles, which fixes the order; InstantiateTile then picks
 * the template by row and line, and takes the position from GridHelper. Results are kept in
 * TilesObjects.
 */
#include "GridBuilder.h"

namespace KivoWorld::Core::Helpers {

Vec3 GridHelper::CalculateLocalPositionByIndex(int row, int line, glm::ivec2 gridNum, Vec2 tileSize, StartCorner startCorner) {
    const bool isMiddle = startCorner == StartCorner::UpperMiddle || startCorner == StartCorner::LowerMiddle;
    const bool isUpper = startCorner == StartCorner::UpperMiddle || startCorner == StartCorner::UpperLeft;
    // Three rows of width 2 lie at x -2, 0 and 2 from a middle corner, but at 0, 2 and 4 from a
    // left one.
    const float column = float(row) - (isMiddle ? float(gridNum.x - 1) / 2 : 0);
    const float height = float(isUpper ? gridNum.y - 1 - line : line) - float(gridNum.y - 1) / 2;
    return {tileSize * Vec2(column, height), 0};
}

std::vector<std::vector<Vec3>> GridHelper::GetTilesLocalPositions(glm::ivec2 gridNum, Vec2 tileSize, StartCorner startCorner) {
    std::vector<std::vector<Vec3>> all(std::size_t(gridNum.x));
    for (int row = 0; row < gridNum.x; ++row)
        for (int line = 0; line < gridNum.y; ++line)
            all[std::size_t(row)].push_back(CalculateLocalPositionByIndex(row, line, gridNum, tileSize, startCorner));
    return all;
}

GridBuilder::GridBuilder(std::vector<Ref<SceneObject>> tilePrefabs, glm::ivec2 gridSize, Vec2 tileSize, SceneObject& tileRoot, StartCorner startCorner,
                         StartAxis startAxis)
    : TilesObjects(std::size_t(gridSize.x), std::vector<Ref<SceneObject>>(std::size_t(gridSize.y))), _tilePrefabs(std::move(tilePrefabs)),
      _gridSize(gridSize), _tileSize(tileSize), _tileRoot(tileRoot), _startCorner(startCorner), _startAxis(startAxis) {}

/// Along the start axis, with each one's number in that order.
template <class Visit> void GridBuilder::VisitTiles(const Visit& visit) const {
    const bool isHorizontal = _startAxis == StartAxis::Horizontal;
    const int length = isHorizontal ? _gridSize.x : _gridSize.y;
    for (int i = 0; i < _gridSize.x * _gridSize.y; ++i) visit(isHorizontal ? i % length : i / length, isHorizontal ? i / length : i % length, i);
}

void GridBuilder::StoreValidTile(int row, int line, const std::vector<std::vector<bool>>& canInstantiate) {
    // The mask may be smaller than the grid: what it doesn't cover counts as false. The bounds
    // must be tested before the entry is read.
    const bool isValid = row < int(canInstantiate.size()) && line < int(canInstantiate[std::size_t(row)].size()) && canInstantiate[std::size_t(row)][std::size_t(line)];
    TilesObjects[std::size_t(row)][std::size_t(line)] = isValid ? InstantiateTile(row, line) : nullptr;
}

void GridBuilder::Build(const std::vector<std::vector<bool>>& canInstantiate) {
    VisitTiles([&](int row, int line, int) { StoreValidTile(row, line, canInstantiate); });
}

void GridBuilder::Build(int tileNum) {
    VisitTiles([&](int row, int line, int number) {
        // Places from tileNum on keep what they held, whereas the mask's version sets null where
        // it builds nothing.
        if (number < tileNum) TilesObjects[std::size_t(row)][std::size_t(line)] = InstantiateTile(row, line);
    });
}

// Neighbours differ by one in row + line, so two templates make a chequerboard. The list of
// templates must not be empty.
SceneObject& GridBuilder::GetPrefabByIndex(int row, int line) const { return *_tilePrefabs[std::size_t(row + line) % _tilePrefabs.size()]; }

Ref<SceneObject> GridBuilder::InstantiateTile(int row, int line) const {
    return GetPrefabByIndex(row, line).Instantiate(_tileRoot.Get(), [&](SceneObject& tile) {
        tile.name = "Tile_" + std::to_string(row) + "_" + std::to_string(line);
        tile.position = GridHelper::CalculateLocalPositionByIndex(row, line, _gridSize, _tileSize, _startCorner);
    });
}

}

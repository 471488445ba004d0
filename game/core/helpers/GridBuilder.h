#pragma once
#include "engine/core/SceneObject.h"

namespace KivoWorld::Core::Helpers {

enum class StartCorner { UpperMiddle, LowerMiddle, UpperLeft, LowerLeft };
BOOST_DESCRIBE_ENUM(StartCorner, UpperMiddle, LowerMiddle, UpperLeft, LowerLeft)
enum class StartAxis { Horizontal, Vertical };
BOOST_DESCRIBE_ENUM(StartAxis, Horizontal, Vertical)

/// Places in a grid. Rows go to the right and lines up or down, so a grid's size is (rows, lines). Lines are centred, rows only for
/// the middle corners.
namespace GridHelper {
Vec3 CalculateLocalPositionByIndex(int row, int line, glm::ivec2 gridNum, Vec2 tileSize, StartCorner startCorner);
/// By row, then line.
std::vector<std::vector<Vec3>> GetTilesLocalPositions(glm::ivec2 gridNum, Vec2 tileSize, StartCorner startCorner);
}

/// Fills a grid with copies of templates, which take turns from tile to tile.
class GridBuilder {
public:
    std::vector<std::vector<Ref<SceneObject>>> TilesObjects;           ///< by row, then line; null where there is none

    GridBuilder(std::vector<Ref<SceneObject>> tilePrefabs, glm::ivec2 gridSize, Vec2 tileSize, SceneObject& tileRoot, StartCorner startCorner, StartAxis startAxis);

    void Build() { Build(_gridSize.x * _gridSize.y); }
    /// Only where the mask, by row and line, is true.
    void Build(const std::vector<std::vector<bool>>& canInstantiate);
    /// Only so many, along the start axis.
    void Build(int tileNum);

private:
    template <class Visit> void VisitTiles(const Visit& visit) const;
    void StoreValidTile(int row, int line, const std::vector<std::vector<bool>>& canInstantiate);
    SceneObject& GetPrefabByIndex(int row, int line) const;
    Ref<SceneObject> InstantiateTile(int row, int line) const;

    std::vector<Ref<SceneObject>> _tilePrefabs;
    glm::ivec2 _gridSize;
    Vec2 _tileSize;
    Ref<SceneObject> _tileRoot;
    StartCorner _startCorner;
    StartAxis _startAxis;
};

}

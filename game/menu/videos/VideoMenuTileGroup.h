#pragma once
#include "VideoMenuTiles.h"
#include "engine/canvas/Layout.h"
#include "game/menu/tiles/MenuTileGroup.h"

namespace KivoWorld::Menu {

/// The films of a series, in a grid with a fixed number of rows, and one more in a high window. Five of them stand round an empty place.
class VideoMenuTileGroup : public MenuTileGroup {
public:
    static constexpr std::size_t ADD_EMPTY_SIZE = 5, ADD_EMPTY_INDEX = 2;

    void SetMenuTilesData(Vec2 anchorPos, const std::vector<TileEntry>& entries, const Box& view) override;
    void Initialize() override;
    void Show() override;
    void Hide() override;
    void Dispose() override;
    void SetViewWorldCorners(const Box& view) override;
    void OnScrollViewChanged() override;
    float CalculateSize(int tiles) const override;
    float SizeX() const { return _videoMenuTiles.empty() ? 0 : CalculateSize(int(_videoMenuTiles.size())); }
    void SetTitleColor(Color color);

private:
    /// So that they are counted as one reads.
    void OnUpdate() override { _tileContainer->columns = ColumnsFor(int(_videoMenuTiles.size()) + bool(_emptyObject)); }
    int ColumnsFor(int cells) const;
    void RemoveEmptyPlace();

    Ref<VideoMenuTile> _videoTilePrefab;
    Ref<Layout> _tileContainer;
    Ref<SceneObject> _emptyTile;
    float _paddingX = 50;

    std::vector<Ref<VideoMenuTile>> _videoMenuTiles;
    Ref<SceneObject> _emptyObject;

    BOOST_DESCRIBE_CLASS(VideoMenuTileGroup, (MenuTileGroup), (), (), (_videoTilePrefab, _tileContainer, _emptyTile, _paddingX))
};

}

/*
 * Fills a grid with film tiles from a pool and passes the page's calls on to them.
 * SetMenuTilesData has to come first, since the other calls go through the tiles that it collects.
 * Hide gives these back to the pool and leaves the list empty.
 */
#include "VideoMenuTileGroup.h"
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "game/core/helpers/ObjectPool.h"

namespace KivoWorld::Menu {

using Core::Helpers::ObjectPool;
BASE(MenuTileGroup);
COMPONENT(VideoMenuTileGroup);

void VideoMenuTileGroup::SetMenuTilesData(Vec2 anchorPos, const std::vector<TileEntry>& entries, const Box& view) {
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const auto tile = ObjectPool<VideoMenuTile>::PopFromPool(*_videoTilePrefab);
        tile->Object().SetParent(_tileContainer->Object());
        // The title is built from this number, so it goes in before the data.
        tile->SetVideoIndex(int(i) + 1);
        tile->SetMenuTileData({0, 0}, entries[i]);
        _videoMenuTiles.push_back(tile);
        // With five films the empty place comes right after the third, which makes six cells.
        if (entries.size() == ADD_EMPTY_SIZE && i == ADD_EMPTY_INDEX) _emptyObject = _emptyTile->Instantiate(&_tileContainer->Object());
    }
    SetViewWorldCorners(view);
    Object().position = Vec3(anchorPos, 0);
}

void VideoMenuTileGroup::Initialize() {
    for (const auto& tile : _videoMenuTiles) tile->Initialize();
}

void VideoMenuTileGroup::Show() {
    for (const auto& tile : _videoMenuTiles) tile->Show();
}

void VideoMenuTileGroup::Hide() {
    // The list is already empty while the loop runs, so the group keeps no tile that is back in
    // the pool.
    for (const auto& tile : std::exchange(_videoMenuTiles, {})) {
        tile->Hide();
        ObjectPool<VideoMenuTile>::PushToPool(*tile);
    }
    RemoveEmptyPlace();
}

void VideoMenuTileGroup::Dispose() {
    for (const auto& tile : _videoMenuTiles) tile->Dispose();
    RemoveEmptyPlace();
}

void VideoMenuTileGroup::RemoveEmptyPlace() {
    if (_emptyObject) _emptyObject->Destroy();
    _emptyObject = nullptr;
}

void VideoMenuTileGroup::SetViewWorldCorners(const Box& view) {
    for (const auto& tile : _videoMenuTiles) tile->SetViewWorldCorners(view);
}

void VideoMenuTileGroup::OnScrollViewChanged() {
    for (const auto& tile : _videoMenuTiles) tile->OnScrollViewChanged();
}

int VideoMenuTileGroup::ColumnsFor(int cells) const {
    if (_tileContainer->rows <= 0)
        throw std::logic_error("Size of the VideoMenuTileGroup is only implemented if his GridLayoutGroup has a Fixed Row constraint");
    const int rows = _tileContainer->rows + The<Stage>().IsHigh();
    // Rounds up: 7 cells in 2 rows give (7 + 1) / 2 = 4 columns, and in 3 rows (7 + 2) / 3 = 3.
    return (cells + rows - 1) / rows;
}

float VideoMenuTileGroup::CalculateSize(int tiles) const {
    // Each column brings its spacing, the last one too.
    return _paddingX + (_tileContainer->cell.x + _tileContainer->spacing.x) * float(ColumnsFor(tiles));
}

void VideoMenuTileGroup::SetTitleColor(Color color) {
    for (const auto& tile : _videoMenuTiles) tile->SetTitleColor(color);
}

}

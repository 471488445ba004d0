/*
 * Turns the items of an island into sorted tile records, works out a grid and a scale for them,
 * and fills the page with pooled tiles while it is seen. SetCategoryData has to come first: it
 * stores the table, the view and both lists of records that Arrange and the spawning read. Arrange
 * measures templates, so the places are known before a tile exists. Show then starts a routine
 * that sets up one tile a frame; Hide stops it and gives the tiles back. Index i means the same
 * tile in _tileEntrys, _places and _menuTiles, and the films' group has the last place.
 */
#include "GameMenuCategory.h"
#include "Backgrounds.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ObjectPool.h"
#include "game/menu/tiles/GameMenuBaseTile.h"
#include "game/menu/tiles/MenuTileDataManager.h"
#include "game/menu/tiles/MenuTileGroup.h"
#include "game/shell/remote/ContentRemoteSettings.h"

namespace KivoWorld::Menu {

using Core::Helpers::ObjectPool;
COMPONENT(GameMenuCategory);

static constexpr float MOST_SCALE = 1.4f;           // of the tiles in a high window, where no friends stand beside them

static Color ToColor(const Vec3& rgb) { return {rgb.x, rgb.y, rgb.z}; }

TileGrid::TileGrid(const std::vector<Vec2>& sizes, int rows) {
    // The lower bound of 1 also covers an empty list, which ends with no columns and a size of 0.
    // The rows asked for must be at least 1 for the clamp to hold.
    _rows = rows = std::clamp(int(sizes.size()), 1, rows);             // a single tile stands in the middle
    for (std::size_t first = 0; first < sizes.size(); first += std::size_t(rows)) {
        const std::size_t end = std::min(first + std::size_t(rows), sizes.size());
        float column = 0;
        for (std::size_t i = first; i < end; ++i) column = std::max(column, sizes[i].x);
        for (std::size_t i = first; i < end; ++i) {
            // Here size.x is still the left edge of this column. Five tiles of 100 x 100 in 2 rows
            // get the middles (50, 50), (50, -50), (150, 50), (150, -50) and (250, 50), and the
            // grid becomes 300 x 200.
            places.push_back({size.x + sizes[i].x / 2, (float(rows - 1) / 2 - float(i - first)) * sizes[i].y});
            size.y = std::max(size.y, float(rows) * sizes[i].y);
        }
        size.x += column;
        ++_columns;
    }
}

void TileGrid::Spread(Vec2 free) {
    // The gaps outside the grid count too: 3 columns and 400 free units make 4 gaps of 100. The
    // size grows by the 2 inner ones, and Arrange leaves the other 200 at the sides.
    const Vec2 apart = free / Vec2(float(_columns + 1), float(_rows + 1));
    for (int i = 0; i < int(places.size()); ++i) places[std::size_t(i)] += apart * Vec2(float(i / _rows), float(_rows - 1) / 2 - float(i % _rows));
    size += apart * Vec2(float(_columns - 1), float(_rows - 1));
}

int TileGrid::RowsFor(const std::vector<Vec2>& sizes, Vec2 room, float mostScale) {
    int best = CATEGORY_ROW;
    float scale = 0;
    for (int tiles = int(sizes.size()), columns = tiles; columns > 0; --columns) {
        const int rows = std::max(CATEGORY_ROW, (tiles + columns - 1) / columns);
        const float fits = TileGrid(sizes, rows).ScaleIn(room, mostScale);
        // On a tie the later try wins, which has as many rows or more. Six tiles of 100 x 100 in a
        // room of 400 x 300 reach the highest scale of 1 with 2 rows and with 3, so 3 is kept.
        if (fits < scale) continue;
        scale = fits;
        best = rows;
    }
    // Twenty such tiles reach 0.75 at best, with 4 rows. That is below LEAST_SCALE, so the page
    // gets 300 / 100 = 3 rows and grows in width. An empty list returns here, before its height of
    // 0 would divide.
    if (scale >= LEAST_SCALE || sizes.empty()) return best;
    return std::max(CATEGORY_ROW, int(room.y / TileGrid(sizes, 1).size.y));
}

void GameMenuCategory::SetCategoryData(const Data::IslandData& island, const std::vector<MenuTableEntry>& rows, Ref<ScrollView> view) {
    _scrollRect = view;
    _prefabDatas = rows;
    _category = island.IslandType;
    _backgroundColor = ToColor(island.BackgroundColor);
    _videoEntrys.clear();
    // Looks up its rows in _prefabDatas, which must be the new ones by now.
    _tileEntrys = GetValidMenuTileEntry(island);
    // Entries without a record or a template have to go before anything else: the sort reads
    // through each entry, and TileFor through the template.
    std::erase_if(_tileEntrys, [this](const TileEntry& entry) {
        const bool hasTile = entry && GetMenuTileDataByStageCategory(entry->StageCategory).TilePrefab;
        if (entry && !hasTile) Log::Error("The menu has no tile for " + ToText(entry->StageCategory));
        return !hasTile;
    });
    // What is coming soon goes behind the rest, whatever its sorting value. Equal entries keep the
    // order in which they came.
    std::ranges::stable_sort(_tileEntrys, {}, [](const TileEntry& entry) { return std::pair(entry->IsComingSoon, GetSortingValue(*entry)); });
    const auto isNoFilm = [](const TileEntry& entry) { return entry->StageCategory != StageCategory::Tv; };
    const auto films = std::ranges::stable_partition(_tileEntrys, isNoFilm);
    // Copied before the erase, since the range of films points into _tileEntrys itself.
    _videoEntrys.assign(films.begin(), films.end());
    _tileEntrys.erase(films.begin(), films.end());
    CalculateViewSize(view->Object().Extent());
    if (_backgroundShape) {
        _backgroundShape->SetOriginalColor(ToColor(island.BackgroundShapeColor));
        _backgroundShape->SetShapes(island.BackgroundShapePaths);
    }
    SetBackgroundAlpha(0);
}

std::vector<Data::MinigameData> GameMenuCategory::GetValidMinigameData(const Data::IslandData& island) {
    std::vector<Data::MinigameData> valid;
    for (const Data::MinigameData& item : island.Minigames) {
        // Asked before the type, so a hidden film doesn't set _haveVideo.
        if (House::Database::ContentRemoteSettings::Instance().IsHiddenContent(item.Type)) continue;
        if (item.Type == Data::MinigameType::Tv) _haveVideo = true;
        else valid.push_back(item);
    }
    return valid;
}

std::vector<TileEntry> GameMenuCategory::GetValidMenuTileEntry(const Data::IslandData& island) {
    return SetupMenuTileEntry(GetValidMinigameData(island), island.IslandType);
}

std::vector<TileEntry> GameMenuCategory::SetupMenuTileEntry(const std::vector<Data::MinigameData>& items,
                                                            KivoWorld::GameMenuCategoryType category) {
    std::vector<TileEntry> entries;
    for (const Data::MinigameData& item : items) {
        const MenuTableEntry row = GetMenuTileDataByStageCategory(Data::MinigameTypeConstants::ConvertToStageCategory(item.Type));
        MenuTileDataManager& records = MenuTileDataManager::Instance();
        entries.push_back(row.Category == StageCategory::Tv ? records.SetVideoMenuTileData(item, row, category)
                                                            : records.SetGameMenuTileData(item, row, category));
    }
    return entries;
}

MenuTableEntry GameMenuCategory::GetMenuTileDataByStageCategory(StageCategory category) const {
    // The first row of a category wins. The empty row has no TilePrefab, by which SetCategoryData
    // knows that it must drop the entry.
    const auto row = std::ranges::find(_prefabDatas, category, [](const MenuTableEntry& entry) { return entry.Category; });
    return row == _prefabDatas.end() ? MenuTableEntry() : *row;
}

Data::MinigameData GameMenuCategory::CreateTvMinigameData(const VideoInfo& video, const std::string& path) {
    Data::MinigameData film;
    film.MinigamePath = path;
    film.Type = Data::MinigameType::Tv;
    film.VideoInfo = video;
    return film;
}

void GameMenuCategory::CalculateViewSize(Vec2) { Arrange(); }

void GameMenuCategory::Arrange() {
    std::vector<Vec2> sizes;
    for (const TileEntry& entry : _tileEntrys) sizes.push_back(TileFor<GameMenuBaseTile>(entry->StageCategory)->TileSize());
    const float films = _videoEntrys.empty() ? 0 : TileFor<MenuTileGroup>(StageCategory::Tv)->CalculateSize(int(_videoEntrys.size()));
    const Vec2 view = _scrollRect->Object().Extent(), room = Vec2(view.x, _root->Extent().y) - 2 * RIGHT_OFFSET;
    const bool isHigh = view.y > view.x;
    const float most = isHigh ? MOST_SCALE : 1;
    TileGrid grid(sizes, TileGrid::RowsFor(sizes, room - Vec2(films, 0), most));
    // Added even without films, so that the last place is theirs in either case: at the right end
    // of the tiles and at middle height.
    grid.places.push_back({grid.size.x, 0});
    grid.size.x += films;
    // Below LEAST_SCALE the tiles keep their full size, and the page becomes longer than the view.
    const float fits = grid.ScaleIn(room, most), scale = fits >= TileGrid::LEAST_SCALE ? fits : 1;
    // Dividing by the scale brings the room into the units of the grid, which _root enlarges
    // afterwards.
    if (isHigh && scale == fits && _videoEntrys.empty()) grid.Spread(room / scale - grid.size);
    const float width = grid.size.x * scale;
    _root->scale = Vec3(scale);
    Object().size.x = std::max(view.x, width + 2 * RIGHT_OFFSET);
    _free = (Object().size.x - width) / 2;
    _places = grid.places;
    // The places lie inside the scaled _root, the margin outside it. A grid 500 wide at scale 1.25
    // takes 625 of a view of 1000; 187.5 stay free at each side, which is 150 in the units of
    // _root.
    for (Vec2& place : _places) place.x += _free / scale;

    // Moves what is already there when the view changes. While SpawnTiles runs these are fewer
    // than the places.
    for (std::size_t i = 0; i < _menuTiles.size(); ++i) _menuTiles[i]->Object().position = Vec3(_places[i], 0);
    for (const auto& group : _videoMenuTiles) group->Object().position = Vec3(_places.back(), 0);
}

void GameMenuCategory::Show() {
    // A second call would spawn every tile again and listen twice.
    if (IsAppear()) return;
    MenuCategoryBase::Show();
    _cacheRoutine.Stop();
    _cacheRoutine = Start(SpawnTiles());
    _scrollRect->moved.Add(this, &GameMenuCategory::OnScrollViewChanged);
}

void GameMenuCategory::Hide() {
    if (!IsAppear()) return;
    // Stopped before the lists are emptied, or the routine would go on to spawn tiles into a page
    // that has left.
    _cacheRoutine.Stop();
    for (const auto& tile : std::exchange(_menuTiles, {})) {
        ObjectPool<GameMenuBaseTile>::PushToPool(*tile);
        tile->Hide();
    }
    for (const auto& group : std::exchange(_videoMenuTiles, {})) {
        ObjectPool<MenuTileGroup>::PushToPool(*group);
        group->Hide();
    }
    _scrollRect->moved.Remove(this, &GameMenuCategory::OnScrollViewChanged);
    SetBackgroundAlpha(0);
    MenuCategoryBase::Hide();
}

void GameMenuCategory::Dispose() {
    for (const auto& tile : std::exchange(_menuTiles, {})) tile->Dispose();
    for (const auto& group : std::exchange(_videoMenuTiles, {})) group->Dispose();
    if (_scrollRect) _scrollRect->moved.Remove(this, &GameMenuCategory::OnScrollViewChanged);
}

Routine GameMenuCategory::SpawnTiles() {
    for (std::size_t i = 0; i < _tileEntrys.size(); ++i) {
        Spawn(i);
        // Spreads the setting up over many frames. Hide can end the routine here, and then
        // OnSpawnedTiles isn't called.
        AWAIT(NextFrame());
    }
    if (!_videoEntrys.empty()) SpawnVideos();
    OnSpawnedTiles();
}

void GameMenuCategory::Spawn(std::size_t index) {
    const auto tile = ObjectPool<GameMenuBaseTile>::PopFromPool(*TileFor<GameMenuBaseTile>(_tileEntrys[index]->StageCategory));
    tile->Object().SetParent(*_root);
    tile->Initialize();
    // A tile from the pool may have shown another item, so place, record and view are given to it
    // anew before it is shown.
    tile->SetMenuTileData(_places[index], _tileEntrys[index]);
    tile->SetViewWorldCorners(View());
    tile->Show();
    _menuTiles.push_back(tile);
}

void GameMenuCategory::SpawnVideos() {
    const auto group = ObjectPool<MenuTileGroup>::PopFromPool(*TileFor<MenuTileGroup>(StageCategory::Tv));
    group->Object().SetParent(*_root);
    group->Object().scale = Vec3(1);
    // The group gets its films before Initialize, the other way round than a single tile in Spawn.
    group->SetMenuTilesData(_places.back(), _videoEntrys, View());
    group->Initialize();
    group->Show();
    _videoMenuTiles.push_back(group);
}

Box GameMenuCategory::View() const { return _scrollRect->Object().ToWorld() * _scrollRect->Object().Bounds(); }

void GameMenuCategory::OnScrollViewChanged() {
    if (_backgroundShape) _backgroundShape->MoveShape(Progress(*_scrollRect));
    const Box view = View();
    for (const auto& tile : _menuTiles) {
        // The new view comes first, so that the tile has it when it is told of the move.
        tile->SetViewWorldCorners(view);
        tile->OnScrollViewChanged();
    }
    for (const auto& group : _videoMenuTiles) {
        group->SetViewWorldCorners(view);
        group->OnScrollViewChanged();
    }
}

void GameMenuCategory::SetBackgroundAlpha(float alpha) {
    if (_backgroundShape) _backgroundShape->SetColor(_backgroundShape->ShapeColor().Faded(alpha));
}

void GameMenuCategory::SetBackgroundShapeColor(float alpha) {
    if (_backgroundShape) _backgroundShape->SwitchColor(alpha, _shapeAppearDurations);
}

}

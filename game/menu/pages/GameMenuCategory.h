#pragma once
#include "MenuCategoryBase.h"
#include "game/menu/tiles/GameMenuTable.h"

namespace KivoWorld::Menu {

class GameMenuBaseTile;
class MenuBackgroundShape;
class MenuTileGroup;

/// Where the tiles of a page stand: they fill columns from above, each as wide as its widest tile.
struct TileGrid {
    static constexpr int CATEGORY_ROW = 2;          ///< at least
    static constexpr float LEAST_SCALE = 0.85f;     ///< of the tiles, where that spares the child a swipe

    std::vector<Vec2> places;                       ///< the tiles' middles; x from the left, y from the middle of the page
    Vec2 size{0};

    explicit TileGrid(const std::vector<Vec2>& sizes, int rows = CATEGORY_ROW);
    /// Shares free room among its columns and rows: as much lies between them as around them.
    void Spread(Vec2 free);
    /// The scale at which all of it is seen there.
    float ScaleIn(Vec2 room, float mostScale) const { return std::min({room.x / std::max(size.x, 1.0f), room.y / std::max(size.y, 1.0f), mostScale}); }
    /// So many that the tiles are as large as can be, up to a scale. Where all would be too small, as many as there is room for: the page is
    /// longer than the view then.
    static int RowsFor(const std::vector<Vec2>& sizes, Vec2 room, float mostScale);

private:
    int _rows = 0, _columns = 0;
};

/// The page of an island: a tile for each of its items, and its films as one group behind them. They pop up one after the other when the
/// page comes into view, and go back into their pool when it has left.
class GameMenuCategory : public MenuCategoryBase {
public:
    static constexpr float RIGHT_OFFSET = 10;       ///< free at both ends

    void Dispose() override;
    void Show() override;
    void Hide() override;
    void CalculateViewSize(Vec2 view) override;
    float FreeAtSides() const override { return _free; }
    void SetBackgroundAlpha(float alpha) override;
    void FadeBackgroundIn() override { SetBackgroundShapeColor(1); }
    void SetBackgroundShapeColor(float alpha);

    /// What its tiles stand for, without single films.
    const std::vector<TileEntry>& Entries() const { return _tileEntrys; }
    /// Gives it its island; the view is what it is pushed through.
    virtual void SetCategoryData(const Data::IslandData& island, const std::vector<MenuTableEntry>& rows, Ref<ScrollView> view);

protected:
    /// The records of an island, in any order.
    virtual std::vector<TileEntry> GetValidMenuTileEntry(const Data::IslandData& island);
    /// What the child may see of an island, without its films.
    virtual std::vector<Data::MinigameData> GetValidMinigameData(const Data::IslandData& island);
    std::vector<TileEntry> SetupMenuTileEntry(const std::vector<Data::MinigameData>& items, KivoWorld::GameMenuCategoryType category);
    /// An empty row if there is none.
    MenuTableEntry GetMenuTileDataByStageCategory(StageCategory category) const;
    /// A film as an item of the catalogue.
    static Data::MinigameData CreateTvMinigameData(const VideoInfo& video, const std::string& path);
    /// The child has seen it, or the catalogue doesn't call it new.
    static bool IsOldGame(bool isSeen, bool isNew) { return isSeen || !isNew; }
    /// All tiles have come.
    virtual void OnSpawnedTiles() {}

    const std::vector<Ref<MenuTileGroup>>& VideoTiles() const { return _videoMenuTiles; }

    Ref<MenuBackgroundShape> _backgroundShape;
    bool _haveVideo = false;                        // the island holds films

private:
    /// As its template has it.
    template <class T> Ref<T> TileFor(StageCategory category) const { return GetMenuTileDataByStageCategory(category).TilePrefab->Get<T>(); }
    Routine SpawnTiles();
    void Spawn(std::size_t index);
    void SpawnVideos();
    /// Sizes and places for the present view.
    void Arrange();
    Box View() const;
    void OnScrollViewChanged();

    Ref<SceneObject> _root;                         // of the tiles
    float _shapeAppearDurations = 0.1f;             // seconds

    Ref<ScrollView> _scrollRect;
    std::vector<MenuTableEntry> _prefabDatas;
    std::vector<TileEntry> _tileEntrys, _videoEntrys;
    float _free = 0;                                // at each side
    std::vector<Vec2> _places;                      // of the tiles; the last is that of the films
    std::vector<Ref<GameMenuBaseTile>> _menuTiles;
    std::vector<Ref<MenuTileGroup>> _videoMenuTiles;
    Routine _cacheRoutine;

    BOOST_DESCRIBE_CLASS(GameMenuCategory, (MenuCategoryBase), (), (_backgroundShape), (_root, _shapeAppearDurations))
};

}

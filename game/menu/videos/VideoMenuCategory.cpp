/*
 * Adds a tile entry for each series of films behind the entries that the base page makes. The base
 * call also settles whether there are films here, through _haveVideo, and without them its list
 * goes back unchanged.
 */
#include "VideoMenuCategory.h"
#include "engine/data/Describe.h"
#include "game/menu/pages/Backgrounds.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::Menu {

COMPONENT(VideoMenuCategory);

std::vector<TileEntry> VideoMenuCategory::GetValidMenuTileEntry(const Data::IslandData& island) {
    // Cleared before the base call, or a true left from an earlier island would still count below.
    _haveVideo = false;
    std::vector<TileEntry> entries = GameMenuCategory::GetValidMenuTileEntry(island);
    if (!_haveVideo) return entries;
    const bool isChinese = island.IslandType == KivoWorld::GameMenuCategoryType::ChineseVideos;
    const auto& seen = Data::Manager::DataManager::Instance().CachedGameData().GameIsNewData;
    const auto& all = isChinese ? Catalogue::World::ChineseVideos() : Catalogue::World::CategoriseVideoArgs();
    const VectorImage newTag = GetMenuTileDataByStageCategory(StageCategory::TVMenu).Icons.NewTagIcon;
    for (int number = 0; const auto& [name, series] : all) {
        const auto entry = std::make_shared<VideoMenuTileEntry>();
        entry->TileId = TileIdCount::TileIndex();
        entry->VideoTypeName = name;
        entry->TvEpisodes = series;
        entry->StageCategory = StageCategory::TVMenu;
        entry->MenuCategory = island.IslandType;
        entry->MinigameType = Data::MinigameType::Tv;
        // Raised before it is stored, so the first series gets 1.
        entry->SortingIndex = ++number;
        entry->IsNew = series.Featured;
        entry->IsComingSoon = series.ComingSoon;
        // The picture's address is the key here, the same one that VideoSubMenuTile remembers on a
        // tap.
        if (!IsOldGame(seen.IsOldVideo(series.IconUrl), series.Featured)) entry->NewTagIcon = newTag;
        entries.push_back(entry);
    }
    return entries;
}

}

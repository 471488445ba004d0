/*
 * Builds the records that menu tiles are drawn from and keeps them, one per game type and one per
 * video icon. The first request fills a MenuTileEntry from the catalogue item and the row's shared
 * icons, for games also from the database and the saved data; later ones get the same pointer
 * back. Tiles that show the same item therefore share one record and see each other's changes.
 * GameMenuTable::Entries makes the rows by joining each prefab with the shared icons.
 */
#include "MenuTileDataManager.h"
#include "engine/data/Describe.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::Menu {

ASSET(GameMenuTable);

using Data::Manager::DataManager, House::Database::Base::Unlockable;

static void TakeIcons(MenuTileEntry& entry, const MenuTableAssets& icons) {
    entry.TileSprite = icons.TileSprite;
    entry.LockIcon = icons.LockIcon;
    entry.UnLockIcon = icons.UnLockIcon;
    entry.ChineseLockIcon = icons.ChineseLockIcon;
}

static const Data::GameIsNewData& Seen() { return DataManager::Instance().CachedGameData().GameIsNewData; }

std::vector<MenuTableEntry> GameMenuTable::Entries() const {
    std::vector<MenuTableEntry> all;
    for (const MenuItemPrefab& item : MenuItemPrefabs) all.push_back({item, MenuTableAssets});
    return all;
}

// Games and videos draw from one counter, starting at 0, so a TileId tells records of both kinds
// apart.
int TileIdCount::TileIndex() {
    struct Count { int next = 0; };
    return The<Count>().next++;
}

TileEntry MenuTileDataManager::SetGameMenuTileData(const Data::MinigameData& item, const MenuTableEntry& row, GameMenuCategoryType category) {
    // A type asked for the first time gets an empty slot; kept refers to that slot, so assigning
    // to it files the record.
    TileEntry& kept = _games[item.Type];
    // A later call's row and category are ignored, and the lock state stays as it was first read.
    if (kept) return kept;
    const auto entry = std::make_shared<MenuTileEntry>();
    kept = entry;
    entry->TileId = TileIdCount::TileIndex();
    entry->MenuCategory = category;
    entry->MinigameType = item.Type;
    entry->MinigamePath = item.MinigamePath;
    if (const auto* known = House::Database::Resource::UnlockableDatabase()->FindByContentType(item.Type)) {
        entry->StageCategory = known->StageType;
        entry->SortingIndex = known->SortingIndex;
        entry->IsNew = known->IsNew;
        entry->IsComingSoon = known->IsComingSoon;
        entry->TileSvgAsset = known->Icon;
        entry->ValuePopupIamge = known->ValuePopupImage;
    }
    entry->LockState = DataManager::Instance().CachedGameData().GetLockState(item.Type);
    // Comes after the database's icon has been set, so as to replace it; an empty shared icon
    // leaves the game its own picture.
    if (entry->LockState == Unlockable::LockState::Locked && !row.Icons.LockedTileIcon.empty()) entry->TileSvgAsset = row.Icons.LockedTileIcon;
    TakeIcons(*entry, row.Icons);
    // The tag depends on this icon alone: a game opened before keeps IsNew but gets no tag.
    if (entry->IsNew && !Seen().IsOldGame(item.Type)) entry->NewTagIcon = row.Icons.NewTagIcon;
    return kept;
}

TileEntry MenuTileDataManager::SetVideoMenuTileData(const Data::MinigameData& item, const MenuTableEntry& row, GameMenuCategoryType category) {
    const VideoInfo video = item.VideoInfo.value_or(VideoInfo());
    // All videos have the type Tv, so the icon's address tells them apart; whether one is old goes
    // by VideoUrl.
    TileEntry& kept = _videos[video.IconUrl];
    if (kept) {
        kept->MenuCategory = category;                      // two series may show it: it leads back to where it was chosen
        return kept;
    }
    const auto entry = std::make_shared<MenuTileEntry>();
    kept = entry;
    entry->TileId = TileIdCount::TileIndex();
    entry->StageCategory = row.Category;
    entry->MenuCategory = category;
    entry->MinigameType = Data::MinigameType::Tv;
    entry->MinigamePath = item.MinigamePath;
    entry->VideoInfo = item.VideoInfo;
    entry->LockState = item.Lock;
    TakeIcons(*entry, row.Icons);
    // The new slot is counted already, so the first video gets 1 and the next 2, in the order they
    // are first asked for.
    entry->SortingIndex = int(_videos.size());
    entry->IsNew = video.Featured;
    if (entry->IsNew && !Seen().IsOldVideo(video.VideoUrl)) entry->NewTagIcon = row.Icons.NewTagIcon;
    return kept;
}

}

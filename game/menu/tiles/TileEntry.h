#pragma once
#include "game/shell/catalogue/AccessibleContent.h"
#include "game/shell/databases/UnlockableDatabase.h"
#include <memory>

namespace KivoWorld::Menu {

/// What a tile stands for. Messages carry it as a TileEntry, whatever kind it is of.
struct BaseTileEntry {
    int TileId = 0;                                 ///< of this run
    KivoWorld::StageCategory StageCategory{};
    GameMenuCategoryType MenuCategory{};
    Data::MinigameType MinigameType{};
    bool IsNew = false;
    VectorImage NewTagIcon;                         ///< until the tile is tapped for the first time
    House::Database::Base::Unlockable::LockState LockState = House::Database::Base::Unlockable::LockState::Unlocked;
    int SortingIndex = 0;
    bool IsComingSoon = false;

    virtual ~BaseTileEntry() = default;
};
using TileEntry = std::shared_ptr<BaseTileEntry>;

/// An item of the catalogue, or one film.
struct MenuTileEntry : BaseTileEntry {
    VectorImage TileSvgAsset, TileSprite, LockIcon, UnLockIcon, ChineseLockIcon, ValuePopupIamge;
    std::string MinigamePath;
    std::optional<KivoWorld::VideoInfo> VideoInfo;
};

/// A series of films.
struct VideoMenuTileEntry : BaseTileEntry {
    std::string VideoTypeName;
    std::optional<KivoWorld::TvEpisodes> TvEpisodes;
};

/// What a pop-up may tell about a tile.
struct ValuePopupData {
    std::string TileName, Title, Description;
    VectorImage Picture;
};

/// Numbers the tiles of the run, from 0.
struct TileIdCount {
    static int TileIndex();
};

}

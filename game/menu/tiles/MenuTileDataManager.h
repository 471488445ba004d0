#pragma once
#include "GameMenuTable.h"
#include "TileEntry.h"
#include "game/core/base/Singleton.h"
#include <map>

namespace KivoWorld::Menu {

/// Makes the record of each tile, one for each item, however many tiles show it. It goes with the menu.
class MenuTileDataManager : public Core::Base::Singleton<MenuTileDataManager> {
public:
    TileEntry SetGameMenuTileData(const Data::MinigameData& item, const MenuTableEntry& row, GameMenuCategoryType category);
    /// A film goes by its picture.
    TileEntry SetVideoMenuTileData(const Data::MinigameData& item, const MenuTableEntry& row, GameMenuCategoryType category);

    void Initialize() override {}
    void Unintialize() override {}

private:
    std::map<Data::MinigameType, TileEntry> _games;
    std::map<std::string, TileEntry> _videos;
};

}

#pragma once
#include "engine/core/SceneObject.h"
#include "engine/data/Asset.h"
#include "game/shell/databases/VectorImage.h"
#include "game/shell/data/ContentTypes.h"

namespace KivoWorld::Menu {

/// Pictures that all tiles share.
struct MenuTableAssets {
    VectorImage TileSprite, NewTagIcon, LockIcon, UnLockIcon, ChineseLockIcon;
    VectorImage LockedTileIcon;                     ///< what a locked game shows in place of its own; empty: all show their own
    BOOST_DESCRIBE_CLASS(MenuTableAssets, (), (TileSprite, NewTagIcon, LockIcon, UnLockIcon, ChineseLockIcon, LockedTileIcon), (), ())
};

/// The tile, or the group of tiles, for the items of one kind.
struct MenuItemPrefab {
    StageCategory Category{};
    Ref<SceneObject> TilePrefab;
    BOOST_DESCRIBE_CLASS(MenuItemPrefab, (), (Category, TilePrefab), (), ())
};

/// The same with the shared pictures.
struct MenuTableEntry : MenuItemPrefab {
    MenuTableAssets Icons;
};

/// What the pages of the menu are made of.
class GameMenuTable : public Asset {
public:
    Ref<SceneObject> PagePrefab;
    Menu::MenuTableAssets MenuTableAssets;
    std::vector<MenuItemPrefab> MenuItemPrefabs;

    std::vector<MenuTableEntry> Entries() const;

    BOOST_DESCRIBE_CLASS(GameMenuTable, (), (PagePrefab, MenuTableAssets, MenuItemPrefabs), (), ())
};

}

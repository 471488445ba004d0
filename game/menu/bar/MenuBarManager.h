#pragma once
#include "MenuBarTile.h"
#include "game/menu/MenuScrollView.h"

namespace KivoWorld::Menu {

/// The row of buttons below the menu, one for each page. Until the child has begun its adventure, something lies over them.
class MenuBarManager : public Component, public IMenuBar {
public:
    void Initialize() override;
    void Dispose() override;

    void SetBlockAlpha(float alpha) override;
    void SetBarClickState(bool enable) override;
    /// A tap on what lies over the buttons: the balloon is where to go first.
    void PointToAdventure();
    /// Another page is shown.
    void OnSwitchMenu(GameMenuCategoryType categoryType);

private:
    std::vector<Ref<MenuBarTile>> _menuBarTiles;
    Ref<Picture> _block;

    BOOST_DESCRIBE_CLASS(MenuBarManager, (Component), (PointToAdventure), (), (_menuBarTiles, _block))
};

}

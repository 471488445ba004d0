#pragma once
#include "MenuBarTile.h"
#include "game/menu/MenuScrollView.h"

namespace KivoWorld::Menu {

/// The row of buttons below the menu, one for each page.
class MenuBarManager : public Component, public IMenuBar {
public:
    void Initialize() override;
    void Dispose() override;

    void SetBarClickState(bool enable) override;
    /// Another page is shown.
    void OnSwitchMenu(GameMenuCategoryType categoryType);

private:
    std::vector<Ref<MenuBarTile>> _menuBarTiles;

    BOOST_DESCRIBE_CLASS(MenuBarManager, (Component), (), (), (_menuBarTiles))
};

}

/*
 * Runs the row of buttons that lead to the menu's pages. Initialize prepares the tiles and listens
 * for the message that names the shown page, on which the tiles are told to show or hide
 * themselves; Dispose stops the listening. The block over the row also decides whether it darkens:
 * SetBlockAlpha does nothing while the block is inactive.
 */
#include "MenuBarManager.h"
#include "engine/data/Describe.h"
#include "engine/draw/Tiles.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/pages/MainMenuCategory.h"
#include "game/menu/tiles/AdventureButton.h"
#include "game/menu/tiles/InitializeTiles.h"
#include "game/playables/session/adventure/AdventureDatabase.h"

namespace KivoWorld::Menu {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(MenuBarManager);

void MenuBarManager::Initialize() {
    if (!BeginInitialize()) return;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Switch_Menu_Bar, this, &MenuBarManager::OnSwitchMenu);
    InitializeTiles(_menuBarTiles);
    for (const auto& tile : _menuBarTiles) tile->SetTileData();
    _block->Object().SetActive(!Playables::AdventureDatabase::FirstClickButton());
}

void MenuBarManager::Dispose() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_Switch_Menu_Bar, this, &MenuBarManager::OnSwitchMenu);
    for (const auto& tile : _menuBarTiles) tile->Dispose();
}

/// The clouds and the buttons themselves darken: above them no edge is seen.
void MenuBarManager::SetBlockAlpha(float alpha) {
    if (!_block->Object().IsActiveItself()) return;
    // Red, green and blue shrink alike and the alpha stays: with 0.75 the light is 0.25, and a red
    // of 0.8 goes to 0.2.
    const auto darken = [light = 1 - alpha](auto& part) {
        const Color own = part.color;
        To(part, part.color, Color{own.r * light, own.g * light, own.b * light, own.a}, MainMenuCategory::DARKENS);
    };
    for (const auto& clouds : Object().GetAllBelow<Tiles>()) darken(*clouds);
    for (const auto& tile : _menuBarTiles)
        for (const auto& sign : tile->Object().GetAllBelow<Picture>()) darken(*sign);
}

void MenuBarManager::SetBarClickState(bool enable) {
    for (const auto& tile : _menuBarTiles) tile->SetBarClickState(enable);
}

void MenuBarManager::PointToAdventure() {
    const auto pages = Object().Parent()->GetBelow<MenuScrollView>();
    // Without a glide, so that the main page is already there when its balloon invites.
    if (pages && pages->CurrentCategoryType() != GameMenuCategoryType::Main) pages->SwitchMenuCategory(GameMenuCategoryType::Main, true);
    if (const auto balloon = Object().Parent()->GetBelow<AdventureButton>(true)) balloon->Invite();
}

void MenuBarManager::OnSwitchMenu(GameMenuCategoryType categoryType) {
    // Tiles that are already as they should be ignore the call, so only those that change bounce.
    for (const auto& tile : _menuBarTiles) tile->CategoryType() == categoryType ? tile->Show() : tile->Hide();
}

}

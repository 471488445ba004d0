#include "MenuBarManager.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::Menu {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(MenuBarManager);

void MenuBarManager::Initialize() {
    if (!BeginInitialize()) return;
    MessageCenter::Instance().AddUniqueEventListener(MessageID::Common_Switch_Menu_Bar, this, &MenuBarManager::OnSwitchMenu);
    for (const auto& tile : _menuBarTiles) {
        tile->Initialize();
        tile->SetTileData();
    }
}

void MenuBarManager::Dispose() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Common_Switch_Menu_Bar, this, &MenuBarManager::OnSwitchMenu);
    for (const auto& tile : _menuBarTiles) tile->Dispose();
}

void MenuBarManager::SetBarClickState(bool enable) {
    for (const auto& tile : _menuBarTiles) tile->SetBarClickState(enable);
}

void MenuBarManager::OnSwitchMenu(GameMenuCategoryType categoryType) {
    for (const auto& tile : _menuBarTiles) tile->CategoryType() == categoryType ? tile->Show() : tile->Hide();
}

}

/*
 * A fixture that opens the menu scene and waits until its manager is there and input is enabled,
 * so a test can begin tapping at once. Tests turn pages by tapping the buttons and read the page
 * and the scroll position back from the scene. Minigames that are confirmed come in as messages
 * and are collected in launched, in the order they were sent.
 */
#pragma once
#include "common/input/KivInput.h"
#include "engine/driver/Player.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/menu/MenuManager.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/shell/scenes/KwLoader.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::Menu;
using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::SceneManagment::KwLoader;

/// The scene that is shipped, with an empty one behind its games.
struct TheMenu : testing::Test, Tracked {
    TheMenu() {
        Playables::AdventureDatabase::SetFirstClickButton(true);            // not the first visit
        player.world.Open("Menu");
        player.Frame();
        player.world.resources.memory["scenes/Playables.json"] = R"({ "children": [ { "name": "Game", "Scene": { "sceneID": "Playables" } } ] })";
        MessageCenter::Instance().AddEventListener(MessageID::House_Confirm_GotoPlayables, this, &TheMenu::Launch);
        player.Until([&] { return Manager() && KivInput::Instance()->IsEnableInput(); });
        player.Wait(1);
    }
    void Launch(Data::MinigameEntry entry) { launched.push_back(entry.Type); }
    Ref<MenuManager> Manager() { return player.world.First<MenuManager>(); }
    std::string Page() { return ToText(Manager()->CurrentCategoryType()); }
    void Open(const std::string& page) {
        player.Tap("Buttons/" + page);
        player.Wait(0.6);
    }
    float Scrolled() { return player.Find("Pages/Row")->position.x; }

    // Made before the constructor's body runs, although it is declared below it, so the body can
    // already open scenes.
    Player player{"Menu"};
    std::vector<Data::MinigameType> launched;
};

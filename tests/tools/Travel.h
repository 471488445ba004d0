#pragma once
#include "common/input/KivInput.h"
#include "engine/driver/Player.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/session/Departure.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"

// Ways through the whole game, as a child goes them.

/// Until that scene is the only one, and has opened.
inline void Come(Player& player, const std::string& scene, double within = 40) {
    player.Until([&] { return player.world.Scenes() == std::vector{scene} && !KivoWorld::Core::SceneManagment::KwLoader::IsLoading(); }, within);
    player.Wait(1);
}

/// From the menu to a game, a book or a job.
inline void EnterFromMenu(Player& player, KivoWorld::Data::MinigameType type) {
    using namespace KivoWorld;
    Data::MinigameEntry item;
    if (!Catalogue::World::TryFindMinigameEntry(type, item)) throw std::invalid_argument("the menu has no " + ToText(type));
    Playables::Departure::LeaveFor(item, Data::MinigameEntryType::Menu, Core::SceneManagment::SceneID::Menu);
    Come(player, item.StageCategory == StageCategory::Jobs ? "Jobs" : "Playables");
}

/// All levels of the present game, whatever they ask for.
inline void WinAllLevels(Player& player) {
    const auto game = KivoWorld::Playables::MinigameController::Instance();
    for (int levels = game->LevelsToPlay(); levels > 0; --levels) {
        player.Until([] { return KivInput::Instance()->IsEnableInput(); }, 20);
        player.Wait(0.5);
        game->ReachedLevelGoal();
        player.Wait(0.1);
    }
}

/// The film is over: once more, or home?
inline void AwaitQuestion(Player& player) {
    player.Until("Replay/Question", 60);
    player.Wait(3);
}

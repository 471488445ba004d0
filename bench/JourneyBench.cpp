#include "Watched.h"
#include "common/input/KivInput.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

using namespace KivoWorld;
using namespace Core::SceneManagment;
using Data::MinigameType, Data::Manager::GameSession, Playables::MinigameController;

static void Come(Player& player, const std::string& scene) {
    player.Until([&] { return player.world.Scenes() == std::vector{scene} && !KwLoader::IsLoading(); }, 40);
    player.Wait(1);
}

/// From the title through the menu, three games with their films, and the house.
static void FramesOfAJourney(benchmark::State& state) {
    for (auto _ : state) {
        Watched child("SplashScreen", 15);                 // fewer pictures of the same scenes
        Player& player = child.player;
        player.Wait(10);
        player.Tap("Scenery/Start");
        Come(player, "Menu");
        for (const MinigameType type : {MinigameType::GamePickCorrect, MinigameType::GameMemory, MinigameType::GameFindConnections}) {
            Data::MinigameEntry game;
            Catalogue::World::TryFindMinigameEntry(type, game);
            GameSession::LastCategoryEntered() = game.MenuCategory;
            GameSession::Instance().StartSession(game.Path, "");
            KwLoader::UseLoaderType() = LoaderType::From_Menu_To_Game;
            SceneSwitcher::SwitchScene(SceneID::Playables);
            Come(player, "Playables");
            for (int levels = MinigameController::Instance()->LevelsToPlay(); levels > 0; --levels) {
                player.Until([] { return KivInput::Instance()->IsEnableInput(); }, 20);
                player.Wait(0.5);
                MinigameController::Instance()->ReachedLevelGoal();
                player.Wait(0.1);
            }
            player.Until("Replay/Question", 60);
            player.Wait(3);
            player.Tap("Question/Home");
            Come(player, "Menu");
            player.Wait(2);
        }
        KwLoader::UseLoaderType() = LoaderType::From_Menu_To_House;
        SceneSwitcher::SwitchScene(SceneID::House);
        Come(player, "House");
        child.Tell(state);
    }
}
BENCHMARK(FramesOfAJourney)->Unit(benchmark::kSecond)->Iterations(1);

#include "Watched.h"
#include "game/shell/scenes/SceneSwitcher.h"

using namespace KivoWorld::Core::SceneManagment;

/// From the title through the menu, three games with their films, and the house.
static void FramesOfAJourney(benchmark::State& state) {
    for (auto _ : state) {
        Watched child("SplashScreen", 15);                 // fewer pictures of the same scenes
        Player& player = child.player;
        player.Wait(10);
        player.Tap("Scenery/Start");
        Come(player, "Menu");
        for (const char* item : {"GamePickCorrect", "GameMemory", "GameFindConnections"}) child.Play(item);
        KwLoader::UseLoaderType() = LoaderType::From_Menu_To_House;
        SceneSwitcher::SwitchScene(SceneID::House);
        Come(player, "House");
        child.Tell(state);
    }
}
BENCHMARK(FramesOfAJourney)->Unit(benchmark::kSecond)->Iterations(1);

#include "common/input/KivInput.h"
#include "engine/data/Enum.h"
#include "engine/draw/Stage.h"
#include "engine/driver/Player.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include <benchmark/benchmark.h>
#include <ctime>
#include <fstream>
#include <unistd.h>

using namespace KivoWorld;
using namespace Core::SceneManagment;
using Data::MinigameType, Data::Manager::GameSession, Playables::MinigameController;

static double Megabytes() {
    long all = 0, here = 0;
    std::ifstream("/proc/self/statm") >> all >> here;
    return double(here) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

/// Milliseconds that this thread has worked, whatever else the machine does.
static double Worked() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

/// A child who plays game after game, with all pictures: the memory that is taken at most, and what the slowest frame works.
class Rounds {
public:
    Rounds() {
        The<Stage>().OpenHiddenStudio();
        The<Stage>().isUnwatched = false;
        player.goesOn = true;
        player.world.clock = [this, clock = player.world.clock] {
            if (const auto frame = player.world.time.frame; std::exchange(_frame, frame) != frame) {
                most = std::max(most, Megabytes());
                slowest = std::max(slowest, Worked() - _begun);
            }
            _begun = Worked();
            return clock();
        };
        Come("Menu");
        slowest = 0;                                        // the beginning has a figure of its own
    }
    void Play(MinigameType type) {
        Data::MinigameEntry game;
        Catalogue::World::TryFindMinigameEntry(type, game);
        GameSession::LastCategoryEntered() = game.MenuCategory;
        GameSession::Instance().StartSession(game.Path, "");
        KwLoader::UseLoaderType() = LoaderType::From_Menu_To_Game;
        SceneSwitcher::SwitchScene(SceneID::Playables);
        Come("Playables");
        for (int levels = MinigameController::Instance()->LevelsToPlay(); levels > 0; --levels) {
            player.Until([] { return KivInput::Instance()->IsEnableInput(); }, 20);
            player.Wait(0.5);
            MinigameController::Instance()->ReachedLevelGoal();
            player.Wait(0.1);
        }
        player.Until("Replay/Question", 60);
        player.Wait(3);
        player.Tap("Question/Home");
        Come("Menu");
        player.Wait(2);
    }

    Player player{Begin()};
    double most = 0, slowest = 0;

private:
    static Start Begin() {
        Start start;
        start.scene = "Menu";
        start.headless = true;
        start.fps = 15;                                     // fewer pictures of the same drawings
        return start;
    }
    void Come(const std::string& scene) {
        player.Until([&] { return player.world.Scenes() == std::vector{scene} && !KwLoader::IsLoading(); }, 40);
        player.Wait(1);
    }
    std::int64_t _frame = -1;
    double _begun = 0;
};

static void RoundsOfThreeGames(benchmark::State& state) {
    for (auto _ : state) {
        Rounds child;
        for (int round = 0; round < state.range(0); ++round) {
            child.Play(std::array{MinigameType::GamePickCorrect, MinigameType::GameMemory, MinigameType::GameFindConnections}[std::size_t(round % 3)]);
            if (round == 2) state.counters["afterThreeMB"] = Megabytes();
        }
        state.counters["atTheEndMB"] = Megabytes();
        state.counters["mostMB"] = child.most;
        state.counters["slowestFrameMs"] = child.slowest;
    }
}
BENCHMARK(RoundsOfThreeGames)->Arg(3)->Arg(30)->Unit(benchmark::kSecond)->Iterations(1);

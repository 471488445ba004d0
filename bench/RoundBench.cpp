#include "engine/draw/Stage.h"
#include "tests/tools/Travel.h"
#include <benchmark/benchmark.h>
#include <ctime>
#include <fstream>
#include <unistd.h>

using KivoWorld::Data::MinigameType;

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
        Come(player, "Menu");
        slowest = 0;                                        // the beginning has a figure of its own
    }
    void Play(MinigameType type) {
        EnterFromMenu(player, type);
        WinAllLevels(player);
        AwaitQuestion(player);
        player.Tap("Question/Home");
        Come(player, "Menu");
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

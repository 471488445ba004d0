#include "Watched.h"

/// A child who plays game after game: the memory that is taken, and what the slowest frame works once the menu has come.
static void RoundsOfThreeGames(benchmark::State& state) {
    for (auto _ : state) {
        Watched child("Menu", 15);                          // fewer pictures of the same drawings
        Come(child.player, "Menu");
        child.isHasty = true;
        child.Forget();
        for (int round = 0; round < state.range(0); ++round) {
            child.Play(std::array{"GamePickCorrect", "GameMemory", "GameFindConnections"}[std::size_t(round % 3)]);
            if (round == 2) state.counters["afterThreeMB"] = Watched::Megabytes();
            if (round == 29) state.counters["afterThirtyMB"] = Watched::Megabytes();
        }
        state.counters["atTheEndMB"] = Watched::Megabytes();
        state.counters["mostMB"] = child.mostMemory;
        state.counters["slowestFrameMs"] = child.slowest;
    }
}
BENCHMARK(RoundsOfThreeGames)->Arg(3)->Arg(30)->Arg(300)->Unit(benchmark::kSecond)->Iterations(1);

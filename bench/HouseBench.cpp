#include "engine/driver/Player.h"
#include "engine/draw/Stage.h"
#include "game/shell/scenes/KwLoader.h"
#include <benchmark/benchmark.h>

/// The whole house while nobody touches it. What the heroes cost is the difference between the lines with and without them.
static void FrameOfTheHouse(benchmark::State& state) {
    Player player("House");
    if (!state.range(1)) player.Find("Heroes")->Destroy();
    if (state.range()) The<Stage>().OpenHiddenStudio();
    The<Stage>().isUnwatched = !state.range();
    player.Wait(1);
    for (auto _ : state) player.world.Frame();
}
BENCHMARK(FrameOfTheHouse)->ArgNames({"drawn", "heroes"})->Args({0, 0})->Args({0, 1})->Args({1, 0})->Args({1, 1})->Unit(benchmark::kMillisecond);

/// What the machine works from a tap on the menu until the child can touch the house; "seconds" is how long the child waits at least, which
/// the white that comes and goes takes.
static void FromTheMenuToTheHouse(benchmark::State& state) {
    using KivoWorld::Core::SceneManagment::KwLoader;
    for (auto _ : state) {
        state.PauseTiming();
        Player player("Menu");
        The<Stage>().OpenHiddenStudio();
        player.Wait(2);
        const double begun = player.world.time.now;
        state.ResumeTiming();
        player.Tap("Home/House");
        player.Until([&] { return player.world.Scene("House") && !KwLoader::IsLoading(); }, 10);
        state.PauseTiming();
        state.counters["seconds"] = player.world.time.now - begun;
        state.ResumeTiming();
    }
}
BENCHMARK(FromTheMenuToTheHouse)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

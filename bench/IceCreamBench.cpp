#include "engine/driver/Player.h"
#include "engine/draw/Stage.h"
#include "game/icecream/Glacimo.h"
#include "game/icecream/IceCreamWorkTable.h"
#include <benchmark/benchmark.h>

/// Frames at the work table, with a finger that goes through the ice cream or without. What scooping costs is the difference.
static void FrameAtTheBucket(benchmark::State& state) {
    Player player("Glacimo");
    player.Until("Cones/3/Choice", 4);
    player.Tap("Cones/2");
    player.Wait(3);
    if (state.range(0)) The<Stage>().OpenHiddenStudio();
    The<Stage>().isUnwatched = !state.range(0);
    const auto fill = [&] {
        player.Tap("Table/Pull");
        player.Wait(1.3);
        player.Press(Vec2(450, 250));
    };
    if (state.range(1)) fill();
    int at = 0;
    for (auto _ : state) {
        if (state.range(1) && ++at % 60 == 0) {             // it is nearly empty
            state.PauseTiming();
            player.Lift();
            player.Wait(1);
            fill();
            state.ResumeTiming();
        }
        if (state.range(1)) player.Move(Vec2(at % 2 ? 800 : 450, 170 + at % 60 * 2));
        else player.world.Frame();
    }
}
BENCHMARK(FrameAtTheBucket)->ArgNames({"drawn", "scooping"})->Args({0, 0})->Args({0, 1})->Args({1, 0})->Args({1, 1})->Iterations(170)->Unit(benchmark::kMillisecond);

/// In the frame of a tap.
static void FillTheBucket(benchmark::State& state) {
    Player player("Glacimo");
    player.Until("Cones/3/Choice", 4);
    const auto table = player.world.First<KivoWorld::IceCream::IceCreamWorkTable>(true);
    player.Tap("Cones/2");
    player.Wait(3);
    for (auto _ : state) table->ApplyBaseLayer(*KivoWorld::IceCream::Glacimo::Configuration()->GetAny<KivoWorld::IceCream::IceCreamBaseLayerConfig>());
}
BENCHMARK(FillTheBucket)->Unit(benchmark::kMillisecond);

#include "Watched.h"

/// A finger leads pages over, there and back. The first frame of a drag has the next page's drawings to bring.
static void FramesOfATurningPage(benchmark::State& state) {
    for (auto _ : state) {
        Watched child("Book");
        child.player.Wait(5);
        child.Forget();
        double first = 0;
        for (int page = 0; page < 6; ++page) {
            const double before = std::exchange(child.slowest, 0);
            child.player.Press(Vec2(1000, 400));
            child.player.Move(Vec2(990, 400));
            child.player.Frame();
            first = std::max(first, child.slowest);
            child.slowest = std::max(child.slowest, before);
            for (int x = 980; x > 300; x -= 10) child.player.Move(Vec2(x, 400));
            child.player.Lift();
            child.player.Wait(2);
        }
        child.Tell(state);
        state.counters["firstMs"] = first;
    }
}
BENCHMARK(FramesOfATurningPage)->Unit(benchmark::kSecond)->Iterations(1);

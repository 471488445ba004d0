// A frame of what moves, without its pictures.
#include "engine/draw/Sprite.h"
#include "engine/motion/FlipBook.h"
#include "engine/motion/Tween.h"
#include <benchmark/benchmark.h>

/// The game's own files, on a clock that moves with the frames.
struct Scenery {
    World world;
    explicit Scenery(const char* scene = nullptr) {
        world.resources.folders = {"build/content", "assets"};
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.LoadProject();
        if (scene) world.Open(scene);
        world.Frame();
        world.Frame();
    }
    void Run(benchmark::State& state) {
        for (auto _ : state) world.Frame();
    }
};

static void FrameOf1000Tweens(benchmark::State& state) {
    Scenery scenery;
    for (int i = 0; i < 1000; ++i) {
        SceneObject& dot = scenery.world.MakeObject(scenery.world.Root(), "Dot");
        To(dot, dot.position, {100, 50, 0}, 3).Loop(Tween::ENDLESS, Tween::BACK_AND_FORTH);
    }
    scenery.Run(state);
}
BENCHMARK(FrameOf1000Tweens)->Unit(benchmark::kMillisecond);

/// Kivo and Mibu with machines, faces, swaying ears and a timeline; without the sound and the order of what is drawn.
static void MotionOf2Puppets(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    Scenery scenery("Living");
    Clock::time_point begun, over;
    scenery.world.During(World::TWEENS, [&] { begun = Clock::now(); });
    scenery.world.During(World::MOTION, [&] { over = Clock::now(); });
    for (auto _ : state) {
        scenery.world.Frame();
        state.SetIterationTime(std::chrono::duration<double>(over - begun).count());
    }
}
BENCHMARK(MotionOf2Puppets)->UseManualTime()->Unit(benchmark::kMillisecond);

static void FrameOf50FlipBooks(benchmark::State& state) {
    Scenery scenery;
    for (int i = 0; i < 50; ++i) {
        SceneObject& star = scenery.world.MakeObject(scenery.world.Root(), "Star");
        star.Add<Sprite>();
        const auto book = star.Add<FlipBook>();
        book->rows["burst"] = {"pictures/burst", 6, {}, 30};
        book->Play("burst");
    }
    scenery.Run(state);
}
BENCHMARK(FrameOf50FlipBooks)->Unit(benchmark::kMillisecond);

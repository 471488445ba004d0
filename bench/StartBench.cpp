#include "engine/draw/Stage.h"
#include "engine/driver/App.h"
#include "framework/core/base/KivDeepLinker.h"
#include <benchmark/benchmark.h>

/// The game from its beginning, drawn, on the machine's clock, until something holds.
static void Begin(benchmark::State& state, std::map<std::string, std::string> settings, const std::function<bool(World&)>& holds) {
    for (auto _ : state) {
        Start start;
        start.headless = true;
        start.settings = settings;
        App app(std::move(start));
        The<Stage>().OpenHiddenStudio();
        do app.Frame();
        while (!holds(app.world));
        benchmark::DoNotOptimize(The<Stage>().Picture());
    }
}

static void FromStartToFirstPicture(benchmark::State& state) {
    Begin(state, {}, [](World&) { return true; });
}
BENCHMARK(FromStartToFirstPicture)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

/// What the child waits for, but for the film, which any link leaves out.
static void FromStartToPlayButton(benchmark::State& state) {
    Begin(state, {{KivDeepLinker::AccessPointKey, "title"}}, [](World& world) {
        const auto button = world.Named("Start");
        return button && button->IsActive() && !world.Scene("KivStarter");
    });
}
BENCHMARK(FromStartToPlayButton)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(3);

/*
 * Times four kinds of work on one scene of canvas lists: measuring the layout, showing it, finding
 * what lies under a point, and dragging a list frame by frame. Each benchmark makes its own Lists
 * before its timed loop, so writing and opening the scene stays out of the figures.
 */
#include "engine/canvas/Fingers.h"
#include "engine/driver/Player.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Stage.h"
#include "engine/draw/Studio.h"
#include <benchmark/benchmark.h>

/// Five lists of twenty lines. Each line is a button with a thing, a word and a ring: more than 500 elements.
struct Lists {
    Player player{"Pages"};
    // Refers into player, so player must stay declared above it: members are set up in the order
    // of their declaration.
    World& world = player.world;

    Lists() {
        std::string scene = R"({ "name": "Lists", "Canvas": {}, "PointerEvents": {}, "Layout": { "spacing": [4, 0] }, "children": [ )";
        for (int list = 0; list < 5; ++list) {
            scene += std::string(list ? "," : "") + R"({ "name": "View", "size": [250, 700], "ScrollView": { "content": "Column" }, "children": [
                { "name": "Column", "anchor": [0, 1, 1, 1], "pivot": [0.5, 1], "Layout": { "columns": 1, "spacing": [0, 4], "fit": "Height" }, "children": [ )";
            for (int line = 0; line < 20; ++line)
                scene += std::string(line ? "," : "") + R"({ "template": "ui/Line", "set": { "Thing/Picture.art": "pictures/duck", "Label/Text.source": "Duck )" + std::to_string(line) + R"(" } })";
            scene += "] } ] }";
        }
        // The text has to be in memory under this path before Open asks for the scene by its bare
        // name.
        world.resources.memory["scenes/Lists.json"] = scene + "] }";
        world.Open("Lists");
        player.Wait(0.1);
    }
};

static void Arrange500Elements(benchmark::State& state) {
    Lists lists;
    for (auto _ : state) Stage::Measure(lists.world.Root());
}
BENCHMARK(Arrange500Elements)->Unit(benchmark::kMicrosecond);

static void LookAt500Elements(benchmark::State& state) {
    Lists lists;
    // With "drawn" at 0 no studio is opened and Show runs without one; with 1 it is opened once,
    // before the timing.
    if (state.range()) The<Stage>().OpenHiddenStudio();
    for (auto _ : state) The<Stage>().Show();
}
BENCHMARK(LookAt500Elements)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

static void FindAFingerOn500Elements(benchmark::State& state) {
    Lists lists;
    for (auto _ : state) benchmark::DoNotOptimize(The<Stage>().At({1100, 600}));
}
BENCHMARK(FindAFingerOn500Elements)->Unit(benchmark::kNanosecond);

static void DragAListOf500Elements(benchmark::State& state) {
    Lists lists;
    float y = 300;
    // Goes down once and is not lifted, so all timed frames belong to one long drag.
    The<Fingers>().Down(0, {640, y});
    for (auto _ : state) {
        // y grows before it is passed on: the first move is to 300.1, and each frame has a new
        // place to deal with.
        The<Fingers>().Move(0, {640, y += 0.1f});
        lists.world.Frame();
    }
}
BENCHMARK(DragAListOf500Elements)->Unit(benchmark::kMicrosecond);

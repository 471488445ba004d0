/*
 * Times whole frames with their drawing: a furnished room, many moving sprites, masked groups of
 * scrolling tiles, and pictures that keep changing. Each benchmark makes an Easel, opens a scene
 * through Show, adds what it needs and then calls Run, which holds the timed loop and makes a
 * given change before each frame. Show has to come first, since it brings the camera and the
 * object that the others hang their things on. Drawings made here are SVG texts in the world's
 * memory, put there before a scene or sprite names them.
 */
#include "engine/core/Random.h"
#include "engine/core/World.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Stage.h"
#include "engine/draw/Studio.h"
#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

/// A world of 1280 x 720 pixels, one unit each, on a clock that moves with the frames.
class Easel {
public:
    Easel() {
        world.resources.folders = {"build/content", "assets"};
        // The count lives in the lambda itself, which is why it is mutable; it goes on by one step
        // per reading.
        world.clock = [now = 0.0]() mutable { return now += World::STEP; };
        world.LoadProject();
        The<Stage>().OpenHiddenStudio();
    }
    // Takes objects as JSON without the outer brackets, so several are parted by commas and "{}"
    // gives one empty child. The size is half the height that the camera sees: 360 for 720 units.
    // The result belongs to the open scene and must not be used after another Open.
    SceneObject& Show(const std::string& objects, float size = 360) {
        world.resources.memory["scenes/Bench.json"] = R"({ "name": "Bench", "children": [ { "name": "Camera", "position": [0, 0, -100], "Camera": { "background": "sky", "size": )" +
                                                      std::to_string(size) + R"( } }, { "name": "Things", "children": [ )" + objects + " ] } ] }";
        world.Open("Bench");
        // These two frames run before any timing, so their work does not count.
        world.Frame();
        world.Frame();
        return *world.Scene().Find("Things");
    }
    /// Frames with all that the graphics chip does for them.
    void Run(benchmark::State& state, const std::function<void()>& change = [] {}) {
        for (auto _ : state) {
            change();
            world.Frame();
            // Waits until the chip has done its work; without it the loop would time little more
            // than the handing over of commands.
            glFinish();
        }
        // Read once after the loop: the counters are not averaged over the iterations.
        const auto costs = The<Stage>().Studio()->renderer.costs;
        state.counters["calls"] = costs.calls;
        state.counters["quads"] = costs.quads;
    }
    World world;
};

static const char* const PICTURES[] = {"teddy-bear", "balloon", "rocket", "unicorn", "drum", "star", "cat", "dog-face", "frog", "octopus", "penguin", "panda", "red-apple", "soccer-ball", "yo-yo", "kite"};

/// With both heroes, breathing.
static void LivingRoom(benchmark::State& state) {
    Easel easel;
    // A size of 3.6 makes the view 7.2 units high, so one unit is 100 pixels here.
    easel.Show(R"({ "template": "rooms/Living" }, { "template": "characters/Kivo", "position": [-3.1, -3.3], "scale": 0.72 },
                  { "template": "characters/Mibu", "position": [1, -3.3], "scale": [-0.72, 0.72] })", 3.6f);
    easel.Run(state);
}
BENCHMARK(LivingRoom)->Unit(benchmark::kMillisecond);

/// Sprites of 64 pixels that move, at any angle, in ten orders. The processor time is that of all threads, since a busy machine says nothing
/// about the clock.
static void Sprites(benchmark::State& state) {
    Easel easel;
    SceneObject& things = easel.Show("{}");
    // A fixed seed gives the same places, pictures and orders in each run, so that runs can be
    // compared.
    Random random(1);
    std::vector<std::pair<SceneObject*, Vec2>> moving;
    for (int i = 0; i < state.range(0); ++i) {
        SceneObject& one = easel.world.MakeObject(things, "Thing");
        one.position = {random.Between(-640.0f, 640.0f), random.Between(-360.0f, 360.0f), 0};
        one.rotation = random.Between(0.0f, 360.0f);
        // 64 pixels at a scale of 200 mean that a picture is 0.32 units wide by itself.
        one.scale = Vec3(200);
        Sprite& sprite = *one.Add<Sprite>();
        // The 16 is the length of PICTURES and has to change with it.
        sprite.art = std::string("pictures/") + PICTURES[random.Between(0, 16)];
        sprite.order = random.Between(0, 10);
        moving.emplace_back(&one, Vec2(random.Between(-1.0f, 1.0f), random.Between(-1.0f, 1.0f)));
    }
    easel.Run(state, [&] {
        for (auto& [one, way] : moving) one->position += Vec3(way, 0);
    });
}
BENCHMARK(Sprites)->MeasureProcessCPUTime()->Arg(200)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond);

/// Twenty overlapping shapes, each over two layers that scroll.
static void MaskedGroups(benchmark::State& state) {
    Easel easel;
    const char* const shapes[] = {"red-heart", "star", "cloud", "red-circle"};
    std::string hills = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 512 256'><path d='M0 0h512v256h-512z' fill='#8fd3ff'/>", dots = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 512 256'>";
    for (int i = 0; i < 4; ++i) hills += "<ellipse cx='" + std::to_string(i * 128 + 64) + "' cy='256' rx='90' ry='" + std::to_string(90 + i % 2 * 40) + "' fill='#6cc04a'/>";
    // The remainder scatters the dots without chance: cy goes 60, 97, 134, 171, 88 and so on. It
    // stays from 60 to 179, so no dot of radius 14 is cut at the upper or lower edge.
    for (int i = 0; i < 8; ++i) dots += "<circle cx='" + std::to_string(i * 64 + 32) + "' cy='" + std::to_string(60 + i * 37 % 120) + "' r='14' fill='#fff' fill-opacity='.8'/>";
    easel.world.resources.memory["art/hills.svg"] = hills + "</svg>";
    easel.world.resources.memory["art/dots.svg"] = dots + "</svg>";
    std::string groups;
    // Five columns 250 apart and four rows 160 apart. At a scale of 750 a tile of 0.682 by 0.341
    // is about 512 by 256 units, the size of the drawings. The offset grows with i, so the groups
    // do not all show the same part.
    for (int i = 0; i < 20; ++i)
        groups += std::string(i ? "," : "") + R"({ "position": [)" + std::to_string(-500 + i % 5 * 250) + ", " + std::to_string(-240 + i / 5 * 160) + R"(], "SortingGroup": { "order": )" + std::to_string(i) +
                  R"( }, "children": [ { "scale": 750, "ShapeMask": { "art": "pictures/)" + shapes[i % 4] + R"(" }, "children": [
                      { "size": [0.4, 0.4], "Tiles": { "art": "hills", "tile": [0.682, 0.341], "speed": [0.1, 0], "offset": [)" + std::to_string(i * 0.05) + R"(, 0.03] } },
                      { "size": [0.4, 0.4], "Tiles": { "art": "dots", "tile": [0.682, 0.341], "speed": [0.2, 0], "offset": [)" + std::to_string(i * 0.05) + R"(, 0.03], "order": 1 } } ] } ] })";
    easel.Show(groups);
    easel.Run(state);
}
BENCHMARK(MaskedGroups)->Unit(benchmark::kMillisecond);

/// Fifty things of 180 pixels that change their picture 30 times a second, among 60.
static void FlipBooks(benchmark::State& state) {
    Easel easel;
    SceneObject& things = easel.Show("{}");
    const std::string unicorn = *easel.world.resources.Read("art/pictures/unicorn.svg");
    // Just behind the first '>', which must be the end of the opening svg tag; the group that
    // turns the drawing is put in there and closed before the last "</svg>".
    const std::size_t cut = unicorn.find('>') + 1;
    std::vector<std::string> pages;
    for (int i = 0; i < 60; ++i) {
        pages.push_back("page" + std::to_string(i));
        // Six degrees a page, so the 60 pages make one full turn and page59 leads back to page0.
        easel.world.resources.memory["art/" + pages.back() + ".svg"] = unicorn.substr(0, cut) + "<g transform='rotate(" + std::to_string(i * 6) + " 16 16)'>" + unicorn.substr(cut, unicorn.rfind("</svg>") - cut) + "</g></svg>";
    }
    Random random(1);
    std::vector<Sprite*> books;
    for (int i = 0; i < 50; ++i) {
        SceneObject& one = easel.world.MakeObject(things, "Book");
        one.position = {random.Between(-640.0f, 640.0f), random.Between(-360.0f, 360.0f), 0};
        one.scale = Vec3(560);
        books.push_back(one.Add<Sprite>().Get());
        books.back()->art = pages[0];
        // Names all pages ahead of the timed loop, in which any of them may come up.
        books.back()->Prepare(pages);
    }
    easel.world.Frame();
    easel.Run(state, [&, frame = 0]() mutable {
        ++frame;
        // Halving the frame number keeps each page for two frames. Adding i sets the books apart:
        // in frame 2 the first shows page 1 and the last page 50, so the 50 books show 50
        // different pages at once.
        for (std::size_t i = 0; i < books.size(); ++i) books[i]->art = pages[(std::size_t(frame) / 2 + i) % 60];
    });
}
BENCHMARK(FlipBooks)->Unit(benchmark::kMillisecond);

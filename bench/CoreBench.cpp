/*
 * Times the engine's core under load: frames full of updates, frames full of waiting routines, the
 * opening of a large scene, and a whole start up to a picture. The first three share Crowd, whose
 * clock goes on by one step whenever it is read, so the world's time does not depend on the
 * machine's speed. Worker is added by code in two of them and by its name in the scene text in the
 * third.
 */
#include "engine/data/Describe.h"
#include "engine/draw/Stage.h"
#include "engine/driver/App.h"
#include <benchmark/benchmark.h>

/// Does next to nothing, many times.
class Worker : public Component {
public:
    float speed = 1;
    Ref<SceneObject> target;
    Event<> done;
    void Rest() { speed = 0; }
    // Waits again as soon as a wait is over, so the routine never ends and the load stays the same
    // however long the timing lasts.
    Routine Blink() { for (;;) AWAIT(Seconds(0.1)); }

private:
    void OnUpdate() override { Object().rotation.z += speed * float(World::Get().time.delta); }
    BOOST_DESCRIBE_CLASS(Worker, (Component), (speed, target, done, Rest), (), ())
};
COMPONENT(Worker);

/// A world with so many workers, on a clock that moves with the frames.
struct Crowd {
    World world;
    double now = 0;
    std::vector<Ref<Worker>> workers;
    explicit Crowd(int count) {
        // The clock holds this, so a Crowd must stay where it was made; in a copy it would still
        // count in the old one.
        world.clock = [this] { return now += World::STEP; };
        for (int i = 0; i < count; ++i) workers.push_back(world.MakeObject(world.Root(), "Worker").Add<Worker>());
        world.Frame();
    }
};

static void FrameOf10000Updates(benchmark::State& state) {
    Crowd crowd(10000);
    for (auto _ : state) crowd.world.Frame();
}
BENCHMARK(FrameOf10000Updates)->Unit(benchmark::kMillisecond);

static void FrameOf10000WaitingRoutines(benchmark::State& state) {
    Crowd crowd(10000);
    for (const auto& worker : crowd.workers) {
        worker->Start(worker->Blink());
        // With the updates switched off, the figure is for the waiting and not for the turning
        // that FrameOf10000Updates measures.
        worker->SetEnabled(false);
    }
    for (auto _ : state) crowd.world.Frame();
}
BENCHMARK(FrameOf10000WaitingRoutines)->Unit(benchmark::kMillisecond);

/// 100 groups of 49 objects, each with a component, a reference and a scene event.
static std::string SceneOf5000() {
    std::string text = R"({ "children": [)";
    for (int group = 0; group < 100; ++group) {
        text += std::string(group ? "," : "") + R"({ "name": "Group", "children": [)";
        // References cross within the group: Item0 points to Item48, Item48 to Item0 and Item24 to
        // itself. Many thus name an object that comes later in the text.
        for (int item = 0; item < 49; ++item)
            text += std::string(item ? "," : "") + R"({ "name": "Item)" + std::to_string(item) + R"(", "position": [1, 2, 0], "Worker": { "speed": 1.5, "target": "../Item)" +
                    std::to_string(48 - item) + R"(", "done": [ { "target": "..", "call": "SetActive", "with": false } ] } })";
        text += "] }";
    }
    return text + "] }";
}

static void OpenSceneOf5000Objects(benchmark::State& state) {
    Crowd crowd(0);
    crowd.world.resources.memory = {{"scenes/Many.json", SceneOf5000()}, {"scenes/Empty.json", "{}"}};
    for (auto _ : state) {
        crowd.world.Open("Many");
        crowd.world.Frame();
        // The way back to an empty scene is not timed, so each timed Open starts from the same
        // small world.
        state.PauseTiming();
        crowd.world.Open("Empty");
        crowd.world.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK(OpenSceneOf5000Objects)->Unit(benchmark::kMillisecond);

/// The project's first scene, from nothing to a picture of it.
static void StartToFirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        Start start;
        start.headless = true;
        // Made and destroyed within the pass, so the shutdown is timed too.
        App app(start);
        The<Stage>().Picture();
    }
}
BENCHMARK(StartToFirstPicture)->Unit(benchmark::kMillisecond);

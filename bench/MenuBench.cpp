#include "common/input/KivInput.h"
#include "engine/driver/Player.h"
#include "engine/draw/Stage.h"
#include "game/playables/loop/MinigameController.h"
#include <benchmark/benchmark.h>

/// The menu as a child has it.
struct OpenMenu {
    Player player{"Menu"};
    explicit OpenMenu(bool isDrawn) {
        if (isDrawn) The<Stage>().OpenHiddenStudio();
        The<Stage>().isUnwatched = !isDrawn;
        player.Until([&] { return KivInput::Instance()->IsEnableInput() && player.Find("Seen/Wish"); });
        player.Wait(1);
    }
};

/// A finger pushes all pages through the view, round and round: tiles come and go all the time.
static void FrameWhileTheMenuIsSwiped(benchmark::State& state) {
    OpenMenu menu(state.range());
    menu.player.Tap("Seen/LifeSkills");                     // a new child's main page stands still
    menu.player.Wait(1);
    float x = 0;
    for (auto _ : state) {
        if (x <= 200) {
            state.PauseTiming();
            menu.player.Cancel();
            menu.player.Press(Vec2(x = 1100, 360));
            state.ResumeTiming();
        }
        menu.player.Move(Vec2(x -= 40, 360));
    }
}
BENCHMARK(FrameWhileTheMenuIsSwiped)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

/// What the machine works from a tap on a tile until the game's first level stands; "seconds" is how long the child waits at least,
/// which the films on the way take.
static void FromATileToItsGame(benchmark::State& state) {
    using KivoWorld::Playables::MinigameController;
    for (auto _ : state) {
        state.PauseTiming();
        OpenMenu menu(false);
        const double begun = menu.player.world.time.now;
        state.ResumeTiming();
        menu.player.Tap("Seen/Wish");
        menu.player.Until([] { return MinigameController::Instance() && MinigameController::Instance()->CurrentLevelGo(); }, 30);
        state.PauseTiming();
        state.counters["seconds"] = menu.player.world.time.now - begun;
        state.ResumeTiming();
    }
}
BENCHMARK(FromATileToItsGame)->Unit(benchmark::kMillisecond)->Iterations(3);

// A child traces figures, each of the games in its own way.
#include "engine/core/Random.h"
#include "game/minigames/tracing/TraceLevel.h"
#include "tests/tools/GameStory.h"

using namespace KivoWorld::Playables::CategoryGames::Tracing;

class TracingStory : public GameStory {
protected:
    using GameStory::GameStory;

    static Ref<TraceLevel> Figure() { return Level().GetBelow<TraceLevel>(); }
    static Vec2 PixelOn(const Trace& stroke, double share) { return *The<Stage>().ToPixels(World::Get().Scene(), stroke.Path()->At(share)); }
    /// Along the path at a child's pace, from one share of it to another.
    void Lead(const Trace& stroke, double from, double to, int finger = 0) {
        const int steps = std::max(2, int(stroke.Path()->Length(from, to) / 0.12));
        player->Press(PixelOn(stroke, from), finger);
        for (int i = 1; i <= steps; ++i) {
            player->Move(PixelOn(stroke, from + (to - from) * i / steps), finger);
            player->Wait(1.0 / 30);
        }
        player->Lift(finger);
        player->Wait(0.1);
    }
    void TraceAll() {
        const auto figure = Figure();
        while (!figure->IsDone) {
            const auto stroke = figure->CurrentTrace();
            Lead(*stroke, 0, 1);
            player->Wait(0.4);
            ASSERT_TRUE(stroke->IsDone) << stroke->Object().Path();
        }
    }
};

class Shapes : public TracingStory {
protected:
    Shapes() : TracingStory("Shapes") { player->Wait(1); }
};
INSTANTIATE_TEST_SUITE_P(Fps, Shapes, testing::Values(30, 60));

TEST_P(Shapes, ThreeShapesAndALittleRest) {
    for (int shape = 1; shape <= 3; ++shape) {
        const auto figure = Figure();
        const auto& stroke = *figure->CurrentTrace();
        Lead(stroke, 0, 0.4);
        EXPECT_FALSE(stroke.IsDone);
        player->Shoot("half" + std::to_string(shape));
        Lead(stroke, 0.4, 1);
        EXPECT_TRUE(figure->IsDone);
        player->Wait(0.8);
        player->Shoot("done" + std::to_string(shape));
        if (shape < 3) player->Until([&] { return !figure && Figure(); }, 10);
        player->Wait(0.2);
        player->Shoot("next" + std::to_string(shape));
        player->Wait(1);
    }
    UntilNext("all ");
    EXPECT_EQ(heard, "goal end all ");
    EXPECT_EQ(3, Played(Type::GameShapes));
}

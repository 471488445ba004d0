// A child traces figures, each of the games in its own way.
#include "engine/core/Random.h"
#include "engine/sound/AudioSource.h"
#include "game/minigames/letters/TracingLettersEntity.h"
#include "game/minigames/numbers/SequenceItemController.h"
#include "game/minigames/tracing/LetterLibrary.h"
#include "game/minigames/tracing/TraceLevel.h"
#include "game/playables/loop/HintSystem.h"
#include "game/presentation/tweens/Followers.h"
#include "tests/tools/GameStory.h"
#include "tests/tools/OwnFolder.h"
#include "tests/tools/Travel.h"
#include <fstream>

using namespace KivoWorld;
using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::Tracing;
using KivoWorld::Playables::CategoryGames::TracingLetters::TracingLettersEntity;
using KivoWorld::Playables::CategoryGames::TracingLetters::TracingLettersLetter;
using KivoWorld::Data::MinigameType;

/// Of the running game; null while none is there.
static Ref<TraceLevel> Figure() {
    // Both steps may fail: there may be no controller at all, or a controller without a level for
    // a while. Callers keep the Ref and test it later, for it turns null when its level is gone.
    const auto game = MinigameController::Instance();
    return game && game->CurrentLevelGo() ? game->CurrentLevelGo()->GetBelow<TraceLevel>() : nullptr;
}
/// Null once the figure is done.
static Ref<Trace> NextStroke() {
    // Loops that go on while this gives a stroke therefore end by themselves, both at the end of a
    // figure and between two figures.
    const auto figure = Figure();
    return figure && !figure->IsDone ? figure->CurrentTrace() : nullptr;
}
/// On its path, or so many units above.
static Vec2 PixelOn(const Trace& stroke, double share, float above = 0) {
    // The offset is added in the units of the world, before the projection, so it means the same
    // distance on the stage in any window. The result is dereferenced at once: the point has to be
    // one that the stage can turn into pixels.
    return *The<Stage>().ToPixels(World::Get().Scene(), stroke.Path()->At(share) + Vec3(0, above, 0));
}

/// Along the path at a child's pace, from one share of it to another.
static void Lead(Player& player, const Trace& stroke, double from, double to, float above = 0) {
    // One step for each 0.12 units, but at least two: a way of 3.1 units gives 25 steps, which
    // take 25/30 of a second. Longer strokes take longer, the speed stays about the same.
    const int steps = std::max(2, int(stroke.Path()->Length(from, to) / 0.12));
    player.Press(PixelOn(stroke, from, above));
    for (int i = 1; i <= steps; ++i) {
        // The pixel is worked out anew for each step, and the last step, i == steps, comes out at
        // the end that was asked for.
        player.Move(PixelOn(stroke, from + (to - from) * i / steps, above));
        player.Wait(1.0 / 30);
    }
    player.Lift();
    // Some frames for the game to notice the lift, since callers look at the stroke right
    // afterwards.
    player.Wait(0.1);
}
// Finishes what is left of the figure, stroke by stroke, and does nothing if it is done already.
// Tests may therefore lead the first stroke halfway and leave the rest to this.
static void TraceFigure(Player& player) {
    while (const auto stroke = NextStroke()) {
        // A dot has no way to go along, so a tap does it. Other strokes are taken up at the end of
        // their SplineUser, which is how a half-traced one goes on instead of starting again.
        if (stroke->IsDot()) player.Tap(PixelOn(*stroke, 0));
        else Lead(player, *stroke, stroke->Get<SplineUser>()->to, 1);
        player.Wait(0.4);
        // ASSERT leaves the function when it fails. With EXPECT, a stroke that can't be finished
        // would come back from NextStroke() again and again.
        ASSERT_TRUE(stroke->IsDone) << stroke->Object().Path();
    }
}

// The tests of the three games build on this: each gives PlaySession its own way to trace one
// figure, and the session checks what they have in common.
class TracingStory : public GameStory {
protected:
    using GameStory::GameStory;

    /// A session: three figures.
    void PlaySession(const std::function<void(int figure)>& trace) {
        for (int figure = 1; figure <= 3; ++figure) {
            // Taken before tracing: afterwards it tells whether this very figure is done, and
            // later, by turning null, that it has left the stage.
            const auto present = Figure();
            trace(figure);
            EXPECT_TRUE(present->IsDone);
            // Both conditions are needed. Figure() alone would still find the old one, and the old
            // one's end doesn't mean that the next is there. After the third nothing follows, so
            // there is nothing to wait for.
            if (figure < 3) player->Until([&] { return !present && Figure(); }, 20);
            player->Wait(1);
        }
        UntilNext("all ");
        // Compared as a whole, so a sound that is missing, comes twice or comes in another order
        // fails the session.
        EXPECT_EQ(heard, "goal end all ");
    }
};

class Shapes : public TracingStory {
protected:
    // The tests dereference NextStroke() at once, so the first figure needs a second to appear.
    Shapes() : TracingStory("Shapes") { player->Wait(1); }
};
INSTANTIATE_TEST_SUITE_P(Fps, Shapes, testing::Values(30, 60));

// Each finished session has to raise the difficulty by one for the game that Begin() starts next:
// 0, 1, 2.
TEST_P(Shapes, ThreeDifficultiesAndALittleRest) {
    for (int difficulty = 0; difficulty < 3; ++difficulty) {
        EXPECT_EQ(difficulty, Game().DifficultyLevel());
        PlaySession([&](int figure) {
            const auto& stroke = *NextStroke();
            const std::string name = std::to_string(difficulty) + std::to_string(figure);
            // The finger is lifted at 0.4 and pressed again there, so a stroke has to survive a
            // pause. These two parts must also finish the figure, as PlaySession checks, so a
            // shape has one stroke here.
            Lead(*player, stroke, 0, 0.4);
            EXPECT_FALSE(stroke.IsDone);
            player->Shoot("half" + name);
            Lead(*player, stroke, 0.4, 1);
            player->Wait(0.8);
            player->Shoot("done" + name);
        });
        Begin();
        player->Wait(1);
    }
    // Three difficulties with three figures each: it is the figures that are counted, not the
    // sessions.
    EXPECT_EQ(9, Played(Type::GameShapes));
}

/// A finger stays as thick, however many pixels there are.
TEST_P(Shapes, FineScreensWantNoFinerFingers) {
    for (const Vec2& window : {Vec2(1280, 720), Vec2(2796, 1290), Vec2(3840, 2160)}) {
        // The size belongs to the start of a game, hence a new Begin() for each window.
        start.size = window;
        Begin();
        player->Wait(1);
        const auto& stroke = *NextStroke();
        // The whole stroke is led 0.55 units above its path. In pixels that is more on a finer
        // screen, and it still has to count as on the stroke.
        Lead(*player, stroke, 0, 1, 0.55f);
        EXPECT_TRUE(stroke.IsDone) << "beside the furrow, in a window of " << window.x;
    }
}

/// Five fingers, and then none for a minute.
TEST_P(Shapes, NothingLocksThem) {
    // A fixed seed, so that a failure can be repeated with the same touches.
    Random hand(5);
    PlaySession([&](int figure) {
        for (int i = 0; i < 120 && NextStroke(); ++i) {
            // Rounds of five fingers, in a cycle of four rounds: press, move, move, move and lift.
            // For i = 7 it is finger 2 in round 1, which moves; for i = 17 it is finger 2 in round
            // 3, which moves and is lifted.
            const int finger = i % 5;
            i / 5 % 4 == 0 ? player->Press(Vec2(hand.Between(100.0f, 1180.0f), hand.Between(60.0f, 660.0f)), finger) : player->Move(Vec2(hand.Between(100.0f, 1180.0f), hand.Between(60.0f, 660.0f)), finger);
            if (i / 5 % 4 == 3) player->Lift(finger);
            player->Wait(0.05);
        }
        if (figure == 2) player->Wait(60);
        while (const auto stroke = NextStroke()) Lead(*player, *stroke, stroke->Get<SplineUser>()->to, 1);
    });
}

/// What comes once a number is done. One is tapped twice.
static int Count(Player& player) {
    // Works only after the last stroke, for the items to count are made then. Returns how far the
    // controller has counted.
    const auto counted = MinigameController::Instance()->CurrentLevelGo()->GetBelow<SequenceItemController>();
    player.Until([&] { return !counted->Object().Children().empty(); });
    const auto items = counted->Object().Children();
    // More items need more time to settle before their places are read: 10 of them get 3.5
    // seconds.
    player.Wait(0.3 * double(items.size()) + 0.5);
    for (const auto& item : items) {
        const Vec2 place = *The<Stage>().ToPixels(*item, Vec3(0));
        player.Tap(place);
        // The second tap on the same item must neither upset the count nor stop it.
        if (item == items.front()) player.Tap(place);
        player.Wait(0.3);
    }
    return counted->SquenceIndex() - 1;
}

class Numbers : public TracingStory {
protected:
    Numbers() : TracingStory("TracingNumbers") { player->Wait(1); }
};
INSTANTIATE_TEST_SUITE_P(Fps, Numbers, testing::Values(30));

TEST_P(Numbers, AreCountedInThreeDifficulties) {
    std::vector<int> counted;
    for (int difficulty = 0; difficulty < 3; ++difficulty) {
        EXPECT_EQ(difficulty, Game().DifficultyLevel());
        PlaySession([&](int figure) {
            const std::string name = std::to_string(difficulty) + std::to_string(figure);
            Lead(*player, *NextStroke(), 0, 0.5);
            player->Shoot("half" + name);
            Lead(*player, *NextStroke(), 0.5, 1);
            // Takes care of further strokes, if the number has more than the one that was led in
            // two halves.
            TraceFigure(*player);
            counted.push_back(Count(*player));
            player->Shoot("counted" + name);
        });
        Begin();
        player->Wait(1);
    }
    EXPECT_THAT(counted, testing::Each(testing::AllOf(testing::Ge(1), testing::Le(10))));
}

/// Whoever does not know that leaves can be tapped is shown it.
TEST_P(Numbers, AHandHelpsToCount) {
    TraceFigure(*player);
    // Nobody taps after the figure is done, so the finger of the hint has to become active within
    // 15 seconds.
    const auto isShown = [] { return HintSystem::Instance()->Object().GetBelow<HintTapVisual>()->_finger->IsActive(); };
    player->Until(isShown, 15);
    player->Shoot("hand");
    // The hint is left alone for a minute, and counting must still work after it and lead to the
    // next figure.
    player->Wait(60);
    const auto figure = Figure();
    Count(*player);
    player->Until([&] { return !figure && NextStroke(); }, 20);
}

/// Rows are shorter in a high window.
TEST_P(Numbers, AreCountedInAWindowThatIsTurned) {
    BeginAt(20);
    // The window is turned in three phases: before the first stroke, in the middle of it, and when
    // the leaves are already there. Leading goes on at the share of the path that was reached,
    // whatever pixels that is now.
    player->app.Resize({720, 1280});
    Lead(*player, *NextStroke(), 0, 0.5);
    player->Shoot("upright");
    player->app.Resize({1280, 720});
    TraceFigure(*player);
    const auto counted = Level().GetBelow<SequenceItemController>();
    player->Until([&] { return !counted->Object().Children().empty(); });
    player->app.Resize({720, 1280});
    // Time for the leaves to find their places in the narrow window before each is checked.
    player->Wait(4);
    for (const auto& leaf : counted->Object().GetAllBelow<Collider>()) EXPECT_TRUE(IsWhole(*leaf));
    EXPECT_GE(Count(*player), 7);
    player->Shoot("upright-counted");
}

class Letters : public TracingStory {
protected:
    Letters() : TracingStory("TracingLetters") { player->Wait(1); }
};
INSTANTIATE_TEST_SUITE_P(Fps, Letters, testing::Values(60));

TEST_P(Letters, GrowIntoWordsInThreeDifficulties) {
    for (int difficulty = 0; difficulty < 3; ++difficulty) {
        EXPECT_EQ(difficulty, Game().DifficultyLevel());
        PlaySession([&](int figure) {
            const std::string name = std::to_string(difficulty) + std::to_string(figure);
            // A letter may begin with a dot, which has no half.
            if (!NextStroke()->IsDot()) Lead(*player, *NextStroke(), 0, 0.5);
            player->Shoot("half" + name);
            TraceFigure(*player);
            // The shots follow the show after the last stroke, so their order and the waits
            // between them belong together: first the word, then the entity once it exists, then
            // what becomes of it.
            player->Wait(2.1);
            player->Shoot("word" + name);
            player->Until([&] { return bool(Level().GetBelow<TracingLettersEntity>()); });
            player->Wait(1);
            player->Shoot("snow" + name);
            player->Wait(0.8);
            player->Shoot("alive" + name);
        });
        Begin();
        player->Wait(1);
    }
}

/// A word is as wide as the window, a long one too.
TEST_P(Letters, FitAWindowThatIsTurned) {
    player->app.Resize({720, 1280});
    PlaySession([&](int figure) {
        const std::string name = std::to_string(figure);
        if (!NextStroke()->IsDot()) Lead(*player, *NextStroke(), 0, 0.5);
        player->Shoot("upright" + name);
        TraceFigure(*player);
        // The second word sees the window turn while it is on show; the others stay upright
        // throughout.
        if (figure == 2) player->app.Resize({1280, 720});
        player->Wait(3.2);
        // Back to 720 pixels before measuring, for all three figures, so one pair of bounds fits:
        // 30 pixels from either edge, 30 and 690.
        player->app.Resize({720, 1280});
        player->Wait(0.1);
        player->Shoot("upright-word" + name);
        for (const auto& letter : Level().GetAllBelow<TracingLettersLetter>()) {
            const Vec2 place = PixelOf(letter->Object());
            EXPECT_GT(place.x, 30);
            EXPECT_LT(place.x, 690);
        }
    });
}

/// A slow finger rests for a frame now and then.
TEST_P(Letters, TheSnowballRollsWithOneSound) {
    player->Until([] { return bool(NextStroke()); }, 10);
    const auto stroke = NextStroke();
    player->Press(PixelOn(*stroke, 0));
    // Thirty steps of 1/60 reach half of the stroke, so it isn't finished meanwhile. The finger
    // rests for 0.1 seconds after each, about six frames at 60 a second.
    for (int step = 1; step <= 30; ++step) {
        player->Move(PixelOn(*stroke, step / 60.0));
        player->Wait(0.1);
        const auto all = World::Get().Root().GetAllBelow<AudioSource>();
        // Looks through the sources of the whole world: none would mean that the sound stops at a
        // rest, two that it was started once more.
        EXPECT_EQ(1, std::ranges::count_if(all, [](const auto& one) { return one->IsPlaying() && one->clip && one->clip->Path() == "sounds/letters/roll"; })) << step;
    }
}

/// Five fingers on a letter, and a German child.
TEST_P(Letters, NothingLocksThem) {
    start.language = "German";
    Begin();
    player->Wait(1);
    Random hand(7);
    for (int i = 0; i < 100; ++i) {
        // Each finger is lifted before the next one comes down, unlike in Shapes, where five are
        // down together.
        player->Press(Vec2(hand.Between(100.0f, 1180.0f), hand.Between(60.0f, 660.0f)), i % 5);
        player->Wait(0.04);
        player->Move(Vec2(hand.Between(100.0f, 1180.0f), hand.Between(60.0f, 660.0f)), i % 5);
        player->Wait(0.04);
        player->Lift(i % 5);
    }
    player->Wait(60);
    // Kept from before the tracing, so that the wait below can tell the next letter from this one.
    const auto figure = Figure();
    TraceFigure(*player);
    player->Wait(6);
    player->Shoot("german");
    player->Until([&] { return !figure && NextStroke(); }, 20);
}

TEST(TracingTester, DecoratesEachStrokeAsItsDataSay) {
    Player player("Figures");
    player.Tap("Screen/Previous");
    player.Wait(0.5);
    std::vector<std::size_t> things;
    for (const auto& trace : player.world.First<TraceLevel>()->Traces()) things.push_back(trace->SpawnItemsOnPath()->GetAllBelow<Presentation::ClippedRandomizer>(true).size());
    // The first stroke has 7 things and the second 2. Comparing the lists also fixes the number of
    // strokes at two.
    EXPECT_EQ((std::vector<std::size_t>{7, 2}), things);
}

/// Figures that are broken leave nobody before an empty stage.
TEST(TracingNothing, EndsTheGame) {
    const OwnFolder folder;
    const auto scene = folder / "scene.json";
    // The stream is a temporary, closed at the end of this statement, so the file is complete
    // before the player loads it. Its one level names a figure that can't be found.
    std::ofstream(scene) << R"({ "name": "Nothing", "template": "workbench/Stage", "GameStage": { "game": { "name": "Game", "template": "minigames/Shapes", "MinigameController": { "levelGetter": {
        "difficultySettings": [ { "levelGeneratorPool": { "levelGenerators": [ { "type": "TracingLevelBuilder", "LevelPrefabs": ["tracing/Stage"], "traceLevels": ["nowhere"] } ] } } ] } } } } })";
    Start start;
    start.scene = scene;
    start.headless = true;
    start.fps = 30;
    Player player(start);
    for (const char* told : {"nothing to trace in nowhere", "Not enough traces", "need to create more level"}) player.Allow(told);
    const Ref<MinigameController> game = MinigameController::Instance();
    // The game has to take itself away: the Ref turns null when its controller is gone.
    player.Until([&] { return !game; }, 15);
}

/// From the menu to a figure, and home in the middle of the next stroke.
class TracingFromTheMenu : public testing::TestWithParam<MinigameType> {};
INSTANTIATE_TEST_SUITE_P(Games, TracingFromTheMenu, testing::Values(MinigameType::GameShapes, MinigameType::GameTracingNumbers, MinigameType::GameTracingLetters));

TEST_P(TracingFromTheMenu, GoesThereAndBack) {
    Start start;
    start.scene = "Menu";
    start.headless = true;
    start.fps = 30;
    Player player(start);
    player.shots = "build/shots/Tracing";
    EnterFromMenu(player, GetParam());
    player.Until([] { return bool(NextStroke()); });
    player.Wait(2);
    const auto figure = Figure();
    TraceFigure(player);
    // Numbers go on to the next figure after the counting, not right after the last stroke.
    if (GetParam() == MinigameType::GameTracingNumbers) Count(player);
    player.Until([&] { return !figure && NextStroke(); }, 20);
    player.Wait(1);
    // Finger 1 stays on the stroke while another taps Home, and is lifted only after that. Leaving
    // must cope with a stroke that is still being traced.
    player.Press(PixelOn(*NextStroke(), 0), 1);
    player.Move(PixelOn(*NextStroke(), 0.1), 1);
    player.Shoot(ToText(GetParam()));
    player.Tap("Canvas/Safe/Home");
    player.Lift(1);
    Come(player, "Menu");
}

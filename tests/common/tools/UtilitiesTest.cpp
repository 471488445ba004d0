/*
 * Tries the small common helpers in a world whose clock is turned by hand. Frames() moves the
 * clock and then runs a frame, so time passes only in known steps and durations can be compared
 * with exact numbers. Setting world.time.scale to 0 stops game time while this clock goes on,
 * which separates helpers that follow real time from those that follow the game. What a helper
 * does to the world is mostly read after a frame has run.
 */
#include "common/tools/AnimationHelper.h"
#include "common/tools/ExtendedWWW.h"
#include "common/tools/FPSReadOut.h"
#include "common/tools/GUIDGenerator.h"
#include "common/tools/KivKivoDebugConsole.h"
#include "common/tools/StopWatch.h"
#include "engine/text/Text.h"
#include "tests/tools/Backend.h"
#include <gmock/gmock.h>

using namespace KivCommon;

class Utilities : public testing::Test {
protected:
    Utilities() {
        // Set in the body, when now already holds its 1. The frame that follows makes the first
        // step of a test count from there.
        world.clock = [this] { return now; };
        world.Frame();
    }
    void Frames(int count, double step = World::STEP) {
        while (count--) {
            now += step;
            world.Frame();
        }
    }
    World world;
    double now = 1;
};

TEST_F(Utilities, ClipsArePosedAndSped) {
    // The clip slide moves x by 8 in 4 seconds, so x is twice the time: 4 at half way, 2 after one
    // second, 8 at the end.
    world.resources.memory["clips/slide.json"] = R"({ "type": "Clip", "tracks": { "position.x": [[0, 0], [4, 8]] } })";
    world.resources.memory["clips/grow.json"] = R"({ "type": "Clip", "tracks": { "scale": [[0, 1], [1, 2]] } })";
    world.resources.memory["templates/Thing.json"] = R"({ "ClipPlayer": { "tracks": ["clips/slide", "clips/grow"] } })";
    const auto thing = world.Template("Thing").Instantiate();
    ClipPlayer& player = *thing->Get<ClipPlayer>();
    const auto speeds = [&] { return Vec2(player.tracks[0].speed, player.tracks[1].speed); };
    AnimationHelper::SetPlaySpeed(player, 3);
    EXPECT_EQ(speeds(), Vec2(3, 3));
    // The final true turns the choice round: the tracks not named slide are set, so only the
    // second becomes 2.
    AnimationHelper::SetPlaySpeed(player, 2, "slide", true);
    EXPECT_EQ(speeds(), Vec2(3, 2));

    // A pose reaches the object in the next frame, so reading x costs one; 59 frames and this one
    // make a second.
    const auto x = [&] { Frames(1); return thing->position.x; };
    AnimationHelper::SetToPercentage(player, 0.5f);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(x(), 4);
    AnimationHelper::SetToTime(player, 1);
    EXPECT_EQ(x(), 2);
    AnimationHelper::SetToEnd(player);
    EXPECT_EQ(x(), 8);
    // Plays at speed 1, not at the 3 set earlier: from second 1 to second 2, where x is 4. At
    // speed 3 it would reach the end, 8.
    AnimationHelper::SetToTimeAndPlay(player, 1);
    Frames(59);
    EXPECT_NEAR(x(), 4, 1e-3f);
    // Half way is second 2; a second backwards leads to second 1, where x is 2.
    AnimationHelper::SetToPercentageAndPlay(player, 0.5f, -1);
    Frames(59);
    EXPECT_NEAR(x(), 2, 1e-3f);
}

TEST_F(Utilities, ADownloadGivesUpInTheEnd) {
    Backend backend;
    backend.SetMood(Backend::SILENT);
    for (const int retries : {8, 2}) {
        ExtendedWWW download(backend.Address());
        download.maxRetries = retries;
        int frames = 0;
        // The bound of 999 frames lets the test end even if the download never does.
        for (; !download.isDone() && frames < 999; ++frames) Frames(1, 0.25);
        // One first try and the retries take about 3 seconds each: 27 seconds for 8 retries, 9 for
        // 2, with one try's length as leeway.
        EXPECT_NEAR(frames * 0.25, 3 * (retries + 1), 3);
        EXPECT_EQ(download.Error(), "Timed out");
    }
}

TEST_F(Utilities, AWatchRunsWhileTheGameStandsStill) {
    StopWatch watch;
    world.time.scale = 0;
    const Routine wait = world.Start(CoroutineUtil::WaitForRealSeconds(0.5f));
    // A wait of zero is over within Start(), without a frame.
    EXPECT_FALSE(world.Start(CoroutineUtil::WaitForRealSeconds(0)).Running());
    // 29 frames of a sixtieth fall just short of half a second; the thirtieth completes it.
    Frames(29);
    EXPECT_TRUE(wait.Running());
    Frames(1);
    EXPECT_FALSE(wait.Running());
    EXPECT_NEAR(watch.GetTime(), 0.5f, 1e-4f);
    watch.Reset();
    EXPECT_EQ(watch.GetTime(), 0);
    // Both are asked for without a frame between, so the world's time cannot be what tells them
    // apart.
    const std::string first = GUIDGenerator::GetUniqueID(), second = GUIDGenerator::GetUniqueID();
    EXPECT_NE(first, second);
    EXPECT_THAT(first, testing::MatchesRegex("[0-9A-F]+-[0-9A-F]+-[0-9A-F]+"));
}

TEST_F(Utilities, OneReadOutTellsThePace) {
    SceneObject &one = world.MakeObject(world.Scene(), "One"), &two = world.MakeObject(world.Scene(), "Two");
    for (SceneObject* object : {&one, &two}) {
        object->Add<Text>();
        object->Add<FPSReadOut>();
    }
    Frames(40, 1 / 50.0);
    // The second read-out gives way to the other, though both objects were given one.
    EXPECT_EQ(world.All<FPSReadOut>().size(), 1u);
    EXPECT_EQ(world.First<FPSReadOut>()->Get<Text>()->source, "50.00");

    world.time.scale = 0;
    // These frames are 1/60 long, not 1/50, so counting them would pull the figure away from
    // 50.00.
    Frames(30);
    world.time.scale = 1;
    Frames(30, 1 / 50.0);
    EXPECT_EQ(world.First<FPSReadOut>()->Get<Text>()->source, "50.00") << "standing time does not count";
}

TEST_F(Utilities, TheDebugConsoleKeepsWhatItsMasksAdmit) {
    // An empty sink keeps the lines logged on purpose out of the normal output.
    Log::SetSink([](const Log::Line&) {});
    KivKivoDebug::EnableDebugging();
    // Enabling twice must still leave a single console.
    KivKivoDebug::EnableDebugging();
    Frames(1);
    EXPECT_EQ(world.All<KivKivoDebugConsole>().size(), 1u);
    KivKivoDebugConsole& console = *KivKivoDebugConsole::Instance();
    const auto counts = [&] {
        // Lines logged since the last count are looked at only after a frame.
        Frames(1);
        const auto all = KivKivoDebugConsole::Count(console.Shown());
        return std::array{all.messages, all.warnings, all.errors};
    };
    console.HideDebug();
    Log::Info("one");
    Log::Warning("two");
    // Once hidden, the console counts the plain message but not the warning, and stays out of
    // sight.
    EXPECT_THAT(counts(), testing::ElementsAre(1, 0, 0));
    EXPECT_FALSE(console.IsVisible());
    Log::Error("three", "here");
    // The same line twice: counted as two, and as one while collapse is on. An error also brings
    // the console back into view.
    Log::Error("three", "here");
    EXPECT_THAT(counts(), testing::ElementsAre(1, 0, 2));
    EXPECT_TRUE(console.IsVisible());
    console.collapse = true;
    EXPECT_THAT(counts(), testing::ElementsAre(1, 0, 1));
    console.collapse = false;
    // One fewer than the limit, so of the older entries only the newest, the second error, keeps
    // its place: 999 messages and 1 error.
    for (std::size_t i = 0; i < KivKivoDebugConsole::maxEntries - 1; ++i) Log::Info(std::to_string(i));
    EXPECT_THAT(counts(), testing::ElementsAre(999, 0, 1));
    KivKivoDebug::DisableDebugging();
    EXPECT_FALSE(KivKivoDebug::IsDebugEnabled());
    Log::SetSink({});
}

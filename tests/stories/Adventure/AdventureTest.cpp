/*
 * Plays the adventure from the menu to the map, into games at its stops and home again, and checks
 * what is kept on the way. SetOut, Play and Win are the steps of a round and build on each other:
 * Play needs the map that SetOut or Win leaves open, and Win needs the game that Play has started.
 * Progress is read from AdventureDatabase, and a second Player in the same test goes on from what
 * the first one reached. Other tests look at the rest after the last stop, the road in several
 * windows, the countdown's wording and the ways back to the menu.
 */
#include "engine/device/Files.h"
#include "engine/draw/Stage.h"
#include "engine/text/Text.h"
#include "game/menu/MenuManager.h"
#include "game/menu/tiles/AdventureButton.h"
#include "game/playables/session/adventure/Adventure.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "tests/tools/OwnFolder.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using Core::SceneManagment::KwLoader, Playables::AdventureDatabase, Playables::MinigameController;

/// From the menu to the map and on, as a child goes.
struct Journey : testing::Test {
    Journey() {
        start.scene = "Menu";
        start.headless = true;
        start.fps = 30;
        // All players of one test share this folder, so progress outlives a single Player.
        // GoogleTest makes a new fixture for each test, which gives each its own folder.
        start.data = folder;
    }

    static void SetOut(Player& player) {
        player.Until([] { return KivInput::Instance()->IsEnableInput(); });
        player.Wait(1);
        player.Tap("Seen/Adventure");
        // Both are needed: the scene may be there while the loading is still under way.
        player.Until([&] { return player.world.Scene("Adventure") && !KwLoader::IsLoading(); });
    }
    static void Play(Player& player, int stop) {
        const std::string next = "Places/" + std::to_string(stop) + "/Next";
        player.Until(next);
        player.Wait(0.2);
        player.Tap(next);
        player.Until([] { return KwLoader::IsLoading(); });
        // Once loading has begun, Back must not turn the child round; the next line still expects
        // the game to come.
        player.Strike(Key::Back);                       // too late
        player.Until([&] { return MinigameController::Instance() && !KwLoader::IsLoading(); });
        // The running game's type is already stored when the game begins, not only when it is
        // left.
        EXPECT_EQ(AdventureDatabase::LastAbortMinigameType(), MinigameController::Instance()->MinigameType());
        // The map is not removed during a game but switched off, and Win waits for it to return.
        player.Until([&] { return !player.Find("Adventure/Map")->IsActive(); });
    }
    static void Win(Player& player) {
        player.Until([] { return KivInput::Instance()->IsEnableInput(); });
        // Reaches the goal through the controller instead of playing. Input must be enabled first,
        // which shows that the game is ready.
        MinigameController::Instance()->ReachedLevelGoal();
        player.Until("Adventure/Map", 20);
    }
    // Below 1 counts as standing at the stop. Stop 0 is where the road begins, before any game is
    // won.
    static float FromStop(Player& player, int stop) {
        return distance(player.Find("Map/Zoom/Island/Kivo")->WorldPosition(), player.Find("Places/" + std::to_string(stop))->WorldPosition());
    }

    const OwnFolder folder;
    Start start;
};

TEST_F(Journey, GoesOnWhereItWas) {
    {
        Player player(start);
        SetOut(player);
        EXPECT_LT(FromStop(player, 0), 1);
        Play(player, 1);
        Win(player);
        player.Wait(1);
        EXPECT_LT(FromStop(player, 1), 1);
        Play(player, 2);
        player.Tap("Canvas/Safe/Home");                 // this one was too hard
        Come(player, "Menu");
    }
    Player player(start);
    SetOut(player);
    // Stop 1 was won and stop 2 given up, so he waits at 1 and stop 2 is still the next to play.
    EXPECT_LT(FromStop(player, 1), 1);
    Play(player, 2);
}

TEST_F(Journey, EndsWithAPresentAndARest) {
    Player player(start);
    player.Wait(1);
    // Spares the test eight games. With step 8 reached, 9 is the last game, and stop 10 leads home
    // to the present.
    AdventureDatabase::SetCurrentStep(8);
    SetOut(player);
    Play(player, 9);
    Win(player);
    player.Until("Places/10/Next");
    player.Wait(0.2);
    player.Tap("Places/10/Next");
    Come(player, "Menu");
    // The finished round sets the step back to 0, so the next one begins at stop 1, as the last
    // line of the test checks.
    EXPECT_EQ(0, AdventureDatabase::CurrentStep());
    player.Until("RewardPopUp/Present");
    player.Wait(2);
    player.Tap(Vec2(640, 360));
    player.Wait(1);

    const auto balloon = [&](const char* part) { return player.Find(std::string("Seen/Adventure/Bounce/") + part); };
    EXPECT_EQ("6 h", balloon("Rest/Time")->Get<Text>()->source);
    player.Tap("Seen/Adventure");
    player.Wait(1);
    EXPECT_FALSE(KwLoader::IsLoading()) << "it rests";
    // With 61 seconds left one whole minute still shows. After the second wait less than a minute
    // remains, and the sign must be gone although the unlock time itself has not come.
    The<WallClock>().Set(AdventureDatabase::NextUnlockTime() - std::chrono::seconds(61));
    player.Wait(1.5);
    EXPECT_EQ("1 min", balloon("Rest/Time")->Get<Text>()->source);
    player.Wait(1.5);
    EXPECT_FALSE(balloon("Rest")->IsActive());
    SetOut(player);
    player.Until("Places/1/Next");
}

TEST_F(Journey, FollowsTheRoadInEveryWindow) {
    Player player(start);
    SetOut(player);
    player.Until("Places/1/Next");
    player.Wait(1);
    // Kivo and the signs are hidden so that they cannot cover the points whose colours are read
    // below.
    player.Find("Island/Kivo")->SetActive(false);
    const auto places = player.Find("Island/Places")->Children();
    for (const auto& place : places)
        for (const auto& sign : place->Children()) sign->SetActive(false);
    for (const Vec2& size : {Vec2(1280, 720), Vec2(1024, 768), Vec2(720, 1280), Vec2(768, 1024), Vec2(2560, 1600)}) {
        player.app.Resize(size);
        player.Wait(0.1);
        const draw::Image picture = The<Stage>().Picture();
        for (const auto& place : places) {
            const Vec2 at = *The<Stage>().ToPixels(*place, Vec3(0));
            const std::uint8_t* color = picture.At(int(at.x), int(at.y));
            // The first channel must exceed 240 and the third 150. So 250, 220, 170 passes, as
            // does 255, 255, 255, but 60, 170, 220 fails on the first and 255, 200, 90 on the
            // third.
            EXPECT_TRUE(color[0] > 240 && color[2] > 150) << place->name << " at " << size.x << " x " << size.y << " is neither sand nor white";
        }
    }
}

TEST_F(Journey, CountsWholeHoursOrMinutes) {
    using namespace std::chrono;
    Player player(start);
    player.Wait(1);
    // From one hour up only whole hours count, below that whole minutes, always rounded down: 59
    // min 59 s gives "59 min", not "1 h". Under a minute, or when the time has already passed, it
    // is "0".
    const std::pair<TimeSpan, const char*> cases[] = {{6h + 1min, "6 h"}, {5h + 30min, "5 h"}, {1h, "1 h"}, {59min + 59s, "59 min"}, {45min, "45 min"}, {60s, "1 min"}, {59s, "0"}, {-3h, "0"}};
    for (const auto& [remaining, shown] : cases) EXPECT_EQ(shown, Menu::AdventureButton::Countdown(remaining));
}

// gamesBefore is also the step expected at the end. The test plays stop 1 at most, so only 0 and 1
// fit.
struct WayHome { const char* name; int gamesBefore; void (*leave)(Player& player); };
struct WaysHome : Journey, testing::WithParamInterface<WayHome> {};

TEST_P(WaysHome, LeadFromTheMapToItsBalloon) {
    Player player(start);
    SetOut(player);
    if (GetParam().gamesBefore) {
        Play(player, 1);
        Win(player);
    }
    GetParam().leave(player);
    Come(player, "Menu");
    // Nothing of the adventure may linger in the menu, and leaving must not change the step, even
    // when he was already walking to the next stop. Setting out once more shows that the way is
    // still open.
    EXPECT_FALSE(player.world.First<Playables::Adventure>(true));
    EXPECT_FALSE(MinigameController::Instance());
    EXPECT_EQ(GameMenuCategoryType::Main, player.world.First<Menu::MenuManager>()->CurrentCategoryType());
    EXPECT_EQ(GetParam().gamesBefore, AdventureDatabase::CurrentStep());
    SetOut(player);
}
/// He arrives when the clouds have begun to close.
static void WhileHeWalks(Player& player) {
    // The next stop is one past the last one won: 1 at the start, 2 after one game.
    player.Until("Map/Zoom/Island/Places/" + std::to_string(AdventureDatabase::CurrentStep() + 1) + "/Next");
    player.Wait(0.2);
    player.Tap("Island/Places/" + std::to_string(AdventureDatabase::CurrentStep() + 1) + "/Next");
    player.Wait(1.5);
    player.Tap("Map/Safe/Home");
}
// The name of each way becomes part of the test's name, so it must be unique and made of letters,
// digits or underscores.
INSTANTIATE_TEST_SUITE_P(All, WaysHome, testing::Values(
    WayHome{"Button", 0, [](Player& player) { player.Wait(1); player.Tap("Map/Safe/Home"); }}, WayHome{"BackKey", 0, [](Player& player) { player.Strike(Key::Back); }},
    WayHome{"ButtonOnTheWay", 0, WhileHeWalks}, WayHome{"ButtonOnTheWayFromAGame", 1, WhileHeWalks},
    WayHome{"BackKeyAfterAGame", 1, [](Player& player) { player.Wait(1.5); player.Strike(Key::Back); }}), [](const auto& one) { return one.param.name; });

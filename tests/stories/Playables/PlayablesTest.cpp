/*
 * Plays a made-up game of one level, started from a bare menu, and checks that ways out, broken
 * game files and a replay leave the right state behind. The fixture writes small JSON scenes,
 * templates and data into its own folder, which the Player gets as its assets, so a test that
 * wants another file overwrites it before making its Player. Begin() prepares the session and asks
 * for the scene switch, and the caller then runs frames until the loader is done. The checks read
 * shared singletons such as GameSession, KwLoader and KivInput, where leftovers of one round would
 * meet the next.
 */
#include "common/input/KivInput.h"
#include "engine/console/Console.h"
#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/session/PlayablesController.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/shell/analytics/AnalHelper.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include "tests/tools/Item.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::Core::SceneManagment;
using Data::Manager::GameSession, Playables::MinigameController;

/// Comes from a menu where nothing else is, and plays a game of one level that is won when the test says so.
struct PlayablesStory : testing::Test {
    // The files form a chain: the PickCorrect template names data/small, which leads over its pool
    // and level list to the template "small". The chain from data/empty ends at a level "nowhere",
    // for which nothing is written here; the BrokenLevel case points its game at it.
    PlayablesStory() {
        const std::pair<const char*, const char*> FILES[] = {
            {"scenes/Menu", R"({ "name": "Menu", "children": [
                { "name": "Menu", "Scene": { "sceneID": "Menu" } }, { "name": "Camera", "Camera": {} } ] })"},
            {"templates/minigames/PickCorrect", R"({ "name": "Game", "MinigameController": { "saveId": "GamePickCorrect", "levelGetter": "data/small" },
                "LevelBackgroundController": { "enableMoveTrasition": false, "backgroundsRoots": ["Sea"] },
                "children": [ { "name": "Sea", "template": "feedfish/Sea" } ] })"},
            {"templates/small", R"({ "name": "Level", "PrefabComponentsCache": {}, "LevelController": { "delayAfterIntroOut": 0.2 } })"},
            {"data/small", R"({ "type": "DifficultyPool", "levelsPerSession": 1, "difficultySettings": [
                { "levelGeneratorPool": "data/smallPool", "removeWhenAbort": 2 }, { "levelGeneratorPool": "data/smallPool" } ] })"},
            {"data/smallPool", R"({ "type": "LevelGeneratorPool", "levelGenerators": ["data/smallLevels"] })"},
            {"data/smallLevels", R"({ "type": "LevelGenerator", "LevelPrefabs": ["small"], "hint": { "toggle": false } })"},
            {"data/empty", R"({ "type": "DifficultyPool", "difficultySettings": [ { "levelGeneratorPool": "data/emptyPool" } ] })"},
            {"data/emptyPool", R"({ "type": "LevelGeneratorPool", "levelGenerators": ["data/emptyLevels"] })"},
            {"data/emptyLevels", R"({ "type": "LevelGenerator", "LevelPrefabs": ["nowhere"] })"},
            {"data/playable_database", R"({ "type": "PlayableDatabase" })"} };     // no film after the game
        // Names are kept without their ending: "data/small" becomes data/small.json below the
        // folder.
        for (const auto& [name, text] : FILES) Files::Write(folder / (std::string(name) + ".json"), text);
        start.scene = "Menu";
        start.headless = true;
        start.fps = 30;
        start.assets = {folder};
    }

    // Does what a tap in the menu would lead to: finds the entry of the game, notes its category,
    // starts a session with its path, picks the loader type and asks for the switch last, when the
    // rest is set. Callers make the Player first and run frames afterwards. The words given to the
    // session are looked for again after a replay.
    static void Begin(LoaderType type = LoaderType::From_Menu_To_Game) {
        Data::MinigameEntry game;
        Catalogue::World::TryFindMinigameEntry(Item("GamePickCorrect"), game);
        GameSession::LastCategoryEntered() = game.MenuCategory;
        GameSession::Instance().StartSession(game.Path, "some words");
        KwLoader::UseLoaderType() = type;
        SceneSwitcher::SwitchScene(SceneID::Playables);
    }
    static void Arrive(Player& player) { player.Until([] { return !KwLoader::IsLoading(); }); }
    static int Skill() { return Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap["GamePickCorrect"]; }

    const OwnFolder folder;
    Start start;
};

// One way to leave a running game. The function is a plain pointer, so the lambdas in the list
// below can't capture anything and get what they need from the player.
struct WayOut {
    const char* name;
    void (*leave)(Player& player);
    // The points are set once and the way is taken twice, so losses add up: ExitButton pays
    // removeWhenAbort, 2, in each round, and 5 - 2 - 2 leaves 1. The other ways are expected to
    // cost nothing.
    int skill;                                          // what is left of 5 points
    LoaderType type = LoaderType::From_Menu_To_Game;
};
// The parameter is mixed in here and not in PlayablesStory, so that tests without one can still
// use that fixture with TEST_F.
struct WaysOut : PlayablesStory, testing::WithParamInterface<WayOut> {};

// Reports the goal directly to the running controller. It needs a game that is already there,
// since the instance is used without a check.
static void Win() { MinigameController::Instance()->ReachedLevelGoal(); }

TEST_P(WaysOut, LeadToTheMenuAndLeaveNothingBehind) {
    Player player(start);
    Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap["GamePickCorrect"] = 5;
    for (int round = 0; round < 2; ++round) {           // what the first leaves behind would disturb the second
        Begin(GetParam().type);
        Arrive(player);
        player.Until("Canvas/Safe/Home");
        EXPECT_TRUE(player.Find("Games/Game/Sea/Level"));
        GetParam().leave(player);
        // The list must be exactly the menu: a game scene that is still loaded beside it keeps
        // this waiting until the limit.
        player.Until([&] { return player.world.Scenes() == std::vector<std::string>{"Menu"}; }, 30);
        Arrive(player);
        player.Wait(1);
        EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
        EXPECT_FALSE(GameSession::SessionStarted());
        // The question is found in the menu too, so it outlives the game; it has to be there and
        // hidden.
        EXPECT_FALSE(player.Find("Replay/Question")->IsActive());
        EXPECT_FALSE(MinigameController::Instance());
        // Begin() has set another type in each round, so coming home must have changed it to this
        // one.
        EXPECT_EQ(KwLoader::UseLoaderType(), LoaderType::From_AnyTypeGames_To_Menu);
    }
    EXPECT_EQ(Skill(), GetParam().skill);
    // Goes through the console lines of both rounds; a single one that mentions a chronometer
    // fails the case.
    for (const Log::Line& line : The<Console>().Lines()) EXPECT_THAT(line.text, testing::Not(testing::HasSubstr("chronometer")));
}
INSTANTIATE_TEST_SUITE_P(All, WaysOut, testing::Values(
    WayOut{"ExitButton", [](Player& player) { player.Tap("Canvas/Safe/Home"); }, 1},
    WayOut{"BackKey", [](Player& player) { player.Strike(Key::Back); }, 5},
    WayOut{"NoMore", [](Player& player) { Win(); player.Until("Replay/Question"); player.Wait(2); player.Tap("Replay/Question/Home"); }, 5},
    WayOut{"Adventure", [](Player& player) {
        // The step is read before the win, because the win is what moves it on by one. The event
        // that leads to the menu is sent after that has happened, so the case also shows that the
        // adventure has counted the game.
        const int step = Playables::AdventureDatabase::CurrentStep();
        Win();
        player.Until([&] { return Playables::AdventureDatabase::CurrentStep() == step + 1; });
        Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::Common_GotoMenu);
    }, 5, LoaderType::From_Adventure_To_Game}), [](const auto& one) { return one.param.name; });

// The second text replaces the whole template of the game, so each case breaks at a different
// point.
struct BrokenGame { const char *name, *game; };
struct BrokenGames : PlayablesStory, testing::WithParamInterface<BrokenGame> {};

TEST_P(BrokenGames, LeadBackToTheMenu) {
    Files::Write(folder / "templates/minigames/PickCorrect.json", GetParam().game);
    Player player(start);
    // This test provokes an error on purpose and reads it from Errors() at the end, so the run has
    // to last beyond it.
    player.goesOn = true;
    Begin();
    // Playables must be seen first. The story starts in the menu, so without this line the next
    // wait could be over before the game was ever tried.
    player.Until([&] { return player.world.Scenes() == std::vector<std::string>{"Playables"}; });
    player.Until([&] { return player.world.Scenes() == std::vector<std::string>{"Menu"}; }, 20);
    Arrive(player);
    EXPECT_TRUE(KivInput::Instance()->IsEnableInput());
    EXPECT_FALSE(GameSession::SessionStarted());
    EXPECT_THAT(player.Errors(), testing::HasSubstr("the game 'minigames/PickCorrect' can't be built"));
}
// The three cases fail further and further in: text that is no JSON, a controller without a
// levelGetter, and a levelGetter whose chain ends at a level that isn't there.
INSTANTIATE_TEST_SUITE_P(All, BrokenGames, testing::Values(
    BrokenGame{"NoTemplate", "{ nothing"},
    BrokenGame{"NoLevels", R"({ "name": "Game", "MinigameController": { "saveId": "GamePickCorrect" } })"},
    BrokenGame{"BrokenLevel", R"({ "name": "Game", "MinigameController": { "saveId": "GamePickCorrect", "levelGetter": "data/empty" },
                                   "LevelBackgroundController": { "backgroundsRoots": ["Sea"] }, "children": [ { "name": "Sea" } ] })"}),
    [](const auto& one) { return one.param.name; });

// Starts straight in Playables, without a menu or Begin() before it, so the texts can't come from
// an earlier visit to the menu.
TEST_F(PlayablesStory, BegunWithABrokenGameStillHasTextsForTheMenu) {
    Files::Write(folder / "templates/minigames/Memory.json", "{ nothing");
    start.scene = "Playables";
    Player player(start);
    player.goesOn = true;
    // Asks for the menu to be among the scenes, not to be the sole one as in the tests above.
    player.Until([&] { return bool(player.world.Scene("Menu")); }, 20);
    EXPECT_EQ(Core::Localization::LocalizeStringManager::Translate("GameMemory"), "Find the Pairs");
}

TEST_F(PlayablesStory, TheSameGameAgain) {
    Player player(start);
    Begin();
    Arrive(player);
    // Wins the running game and hands back a reference to its object, taken before the win. That
    // reference turns empty when the object is destroyed, which is how the test tells the old game
    // from the new one.
    const auto again = [&] {
        const Ref<SceneObject> game = player.Find("Games/Game");
        Win();
        player.Until("Replay/Question");
        return game;
    };
    Ref<SceneObject> old = again();
    player.Wait(2);
    player.Tap("Replay/Question/Again");
    // Both games have the same path, so Find alone would be content with the old one. The wait
    // ends when the old object is gone and another stands in its place.
    player.Until([&] { return !old && player.Find("Games/Game"); });
    player.Until("Canvas/Safe/Home");
    // A replay keeps the session with the arguments that Begin() gave it.
    EXPECT_EQ(GameSession::SessionArgs(), "some words");

    old = again();                                      // this time nobody taps anything
    player.Until([&] { return !old && player.Find("Games/Game"); }, 20);
    player.Until("Canvas/Safe/Home");
    EXPECT_FALSE(player.Find("Replay/Question")->IsActive());
    // With the question gone, going back must no longer end the game as an answer to it. The
    // second of waiting gives a late reaction time to show.
    Core::Messaging::MessageCenter::Instance().TriggerEvent(Core::Messaging::MessageID::Common_GoingBack);
    player.Wait(1);
    EXPECT_TRUE(player.Find("Games/Game")) << "nobody is asked any more";
}

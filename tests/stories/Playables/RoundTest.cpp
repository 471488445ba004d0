/*
 * Plays whole visits, from the title or the menu through won games and home again, and checks the
 * present and the music that follow. The Players of a test share the fixture's data folder, so a
 * second one finds what the first has saved, like an app that is closed and opened again.
 */
#include "common/sound/SoundPlayer.h"
#include "engine/device/Files.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/shell/data/DataManager.h"
#include "tests/tools/Item.h"
#include "tests/tools/OwnFolder.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using Playables::MinigameController;

/// From the title to the games and back, as a child goes, on one device.
struct Round : testing::Test {
    Round() {
        start.scene = "SplashScreen";
        start.headless = true;
        start.fps = 30;
        start.data = folder;
    }

    static void FromTheTitle(Player& player) {
        player.Wait(10);                                // the logo comes first
        player.Tap("Scenery/Start");
        Come(player, "Menu");
    }
    static void Win(Player& player) {
        WinAllLevels(player);
        AwaitQuestion(player);
    }

    const OwnFolder folder;
    Start start;
};

TEST_F(Round, ThreeGamesBringAPresent) {
    {
        // The braces end the first Player before the second one starts on the same folder. Two
        // games are won in here and the third after the restart, so the present comes only if the
        // count has been kept.
        Player player(start);
        FromTheTitle(player);
        player.Tap("Seen/Wish");
        Come(player, "Playables");
        Win(player);
        player.Tap("Question/Again");
        // The old controller must be gone first, or the next line could take the game just won for
        // the new one.
        player.Until([] { return !MinigameController::Instance(); });
        Come(player, "Playables");
        Win(player);
        player.Tap("Question/Home");
        Come(player, "Menu");
    }
    Player player(start);
    FromTheTitle(player);
    player.Tap("Seen/Wish");
    Come(player, "Playables");
    Win(player);
    player.Tap("Question/Home");
    Come(player, "Menu");

    player.Until("Present");                            // what was won lies before the menu
    player.Wait(2);
    player.Tap(Vec2(640, 360));
    player.Wait(2);
    EXPECT_TRUE(player.Find("House/Bounce/Gifts")->IsActive()) << "at home the child opens it";

    player.Tap("Seen/Wish");                            // and on they go
    Come(player, "Playables");
    player.Tap("Safe/Home");
    Come(player, "Menu");
}

TEST_F(Round, WhoHasWonEverythingIsAskedWithMusicToo) {
    using House::RewardSystem;
    start.scene = "Menu";
    Player player(start);
    Come(player, "Menu");
    // The loop below claims boxes until none can be made for this game, so the win that follows
    // has nothing left to bring.
    const auto game = Item("GameBalance");
    while (RewardSystem::GenerateRewardBox(game)) RewardSystem::ClaimLastRewardBox(Data::GameRewardType::Unlockable);
    EnterFromMenu(player, game);
    Win(player);
    EXPECT_TRUE(player.Find("Playables/Sounds/Music")->Get<KivCommon::SoundPlayer>()->IsSoundPlaying("party")) << "no film has brought it";
}

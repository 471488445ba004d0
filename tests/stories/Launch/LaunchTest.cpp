/*
 * Starts the Launch scene twice on one data folder, first with a server and then without, and
 * checks that the news fetched the first time is still shown. The fixture keeps the folder and the
 * start options for both runs. Steps are polled through their ticks before the texts that depend
 * on them are read.
 */
#include "engine/canvas/Picture.h"
#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "tests/tools/Icons.h"
#include "tests/tools/OwnFolder.h"
#include <gmock/gmock.h>

/// The same device, started again and again.
struct LaunchStory : testing::Test {
    LaunchStory() {
        start.scene = "Launch";
        start.headless = true;
        start.fps = 30;
        start.language = "de_DE";
        start.data = folder / "data";
        start.assets = {folder};
    }
    static int Icons(const Player& player) {
        int count = 0;
        // A picture whose texture hasn't arrived counts as 0, so the test can wait for the number
        // to reach 8.
        for (const auto& picture : player.Find("News/Icons")->GetAllBelow<Picture>()) count += picture->texture ? 1 : 0;
        return count;
    }
    static bool IsTicked(const Player& player, const std::string& line) { return player.Read("Steps/" + line + "/Ring/Picture.filled") == "1"; }

    // Lives as long as the test, which is how the second player finds what the first one left.
    const OwnFolder folder;
    Start start;
};

TEST_F(LaunchStory, ModulesStartShareTheScreenAndRemember) {
    {
        // Made before the player and therefore ended after it; both are gone when this block
        // closes.
        Backend backend;
        // The folder is also the assets path, so the game finds the address of this server among
        // its own texts.
        Files::Write(folder / "texts/KivBaseBackend.json", backend.Settings());
        Player player(start);
        ServeIcons(backend);
        player.Until([&] { return IsTicked(player, "KivMyCenter"); });
        EXPECT_FALSE(IsTicked(player, "KivUpdater"));
        EXPECT_TRUE(IsTicked(player, "Languages"));
        EXPECT_EQ(player.Read("Steps/KivMyCenter/Label/Text.source"), "\"Neuigkeiten\"");
        EXPECT_EQ(player.Read("Panel/Device/Text.source"), "\"Für Handys und Tablets\"");
        player.Until([&] { return IsTicked(player, "Launch"); });
        player.Until([&] { return IsTicked(player, "Post") && Icons(player) == 8; }, 100);
        EXPECT_EQ(player.Read("News/Headline/Text.source"), "\"Acht neue Spiele!\"");

        player.Tap("Calls/News");
        player.Wait(1);
        player.Tap("Calls/Updates");
        player.Wait(1);
        player.Tap("Updates/Alert");
        player.Wait(0.5);
        player.Tap("Buttons/Left");                     // the phone tells it to the updater
        player.Wait(0.5);
        player.Tap("Updates/Close");                    // which the news would cover
        player.Wait(1);
        player.Tap("News/Close");
        player.Wait(1);
        EXPECT_LT(player.Find("News")->position.y, -700);
    }
    Player player(start);                               // the server is gone
    // Nobody answers now, so the eight icons can only come from the data folder.
    player.Until([&] { return Icons(player) == 8; });
    EXPECT_EQ(player.Read("News/Headline/Text.source"), "\"Acht neue Spiele!\"");
    // Without an answer the step ends with a cloud instead of a tick.
    player.Until([&] { return player.Read("Steps/Post/Thing/Picture.art") == "\"pictures/cloud\""; }, 60);
    EXPECT_FALSE(IsTicked(player, "Post"));
}

#include "engine/canvas/Picture.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Puppet.h"
#include "game/shell/data/DataManager.h"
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
    ~Round() override { Files::Delete(folder); }

    static void FromTheTitle(Player& player) {
        player.Wait(10);                                // the logo comes first
        player.Tap("Scenery/Start");
        Come(player, "Menu");
    }
    static void Win(Player& player) {
        WinAllLevels(player);
        AwaitQuestion(player);
    }

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "kivo-round-story";
    Start start;
};

TEST_F(Round, ThreeGamesBringAPresent) {
    {
        Player player(start);
        FromTheTitle(player);
        player.Tap("Seen/Wish");
        Come(player, "Playables");
        Win(player);
        player.Tap("Question/Again");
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
    const std::string won = player.Find("Present/Icon")->Get<Picture>()->art;
    player.Wait(2);
    player.Tap(Vec2(640, 360));
    player.Wait(2);
    const auto kivo = player.Find("Seen/Home/Kivo/Kivo")->Get<Puppet>();
    ASSERT_TRUE(kivo->Hat());
    EXPECT_EQ(kivo->Hat()->Get<Sprite>()->art, won);

    player.Tap("Seen/Wish");                            // and on they go
    Come(player, "Playables");
    player.Tap("Safe/Home");
    Come(player, "Menu");
}

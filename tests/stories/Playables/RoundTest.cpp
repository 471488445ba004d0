#include "common/input/KivInput.h"
#include "engine/canvas/Picture.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/driver/Player.h"
#include "engine/motion/Puppet.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/scenes/KwLoader.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using Core::SceneManagment::KwLoader, Playables::MinigameController;

/// From the title to the games and back, as a child goes, on one device.
struct Round : testing::Test {
    Round() {
        start.scene = "SplashScreen";
        start.headless = true;
        start.fps = 30;
        start.data = folder;
    }
    ~Round() override { Files::Delete(folder); }

    static void Come(Player& player, const std::string& scene) {
        player.Until([&] { return player.world.Scenes() == std::vector{scene} && !KwLoader::IsLoading(); }, 30);
        player.Wait(1);
    }
    static void FromTheTitle(Player& player) {
        player.Wait(10);                                // the logo comes first
        player.Tap("Scenery/Start");
        Come(player, "Menu");
    }
    /// To the question that follows the film.
    static void Win(Player& player) {
        const auto game = MinigameController::Instance();
        for (int levels = game->LevelsToPlay(); levels > 0; --levels) {
            player.Until([&] { return KivInput::Instance()->IsEnableInput(); }, 20);
            player.Wait(0.5);
            game->ReachedLevelGoal();
            player.Wait(0.1);
        }
        player.Until("Replay/Question", 60);
        player.Wait(3);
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

#include "common/input/KivInput.h"
#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "game/playables/loop/MinigameController.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "game/shell/scenes/KwLoader.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using Core::SceneManagment::KwLoader, Playables::AdventureDatabase, Playables::MinigameController;

/// From the menu to the map and on, as a child goes.
struct Journey : testing::Test {
    Journey() {
        start.scene = "Menu";
        start.headless = true;
        start.fps = 30;
        start.data = folder;
    }
    ~Journey() override { Files::Delete(folder); }

    static void SetOut(Player& player) {
        player.Until([] { return KivInput::Instance()->IsEnableInput(); });
        player.Wait(1);
        player.Tap("Seen/Adventure");
        player.Until([&] { return player.world.Scene("Adventure") && !KwLoader::IsLoading(); });
    }
    static void Play(Player& player, int stop) {
        const std::string next = "Places/" + std::to_string(stop) + "/Next";
        player.Until(next);
        player.Wait(0.2);
        player.Tap(next);
        player.Until([&] { return MinigameController::Instance() && !KwLoader::IsLoading(); });
        player.Until([&] { return !player.Find("Adventure/Map")->IsActive(); });
    }
    static void Win(Player& player) {
        player.Until([] { return KivInput::Instance()->IsEnableInput(); });
        MinigameController::Instance()->ReachedLevelGoal();
        player.Until("Adventure/Map", 20);
    }
    static void ComeHome(Player& player) {
        player.Until([&] { return player.world.Scenes() == std::vector<std::string>{"Menu"} && !KwLoader::IsLoading(); }, 20);
        player.Wait(1);
    }
    static float FromStop(Player& player, int stop) {
        return distance(player.Find("Map/Zoom/Island/Kivo")->WorldPosition(), player.Find("Places/" + std::to_string(stop))->WorldPosition());
    }

    const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "kivo-journey-story";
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
        ComeHome(player);
    }
    Player player(start);
    SetOut(player);
    EXPECT_LT(FromStop(player, 1), 1);
    Play(player, 2);
}

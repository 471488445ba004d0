#include "engine/device/Files.h"
#include "engine/driver/Player.h"
#include "game/playables/loop/MinigameController.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"
#include "engine/draw/Sprite.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using namespace KivoWorld::Core::SceneManagment;

/// From the menu into the game and out again in the middle of a stroke, twice.
TEST(ColorsVisit, LeavesNothingBehind) {
    Start start;
    start.scene = "Menu";
    start.headless = true;
    start.fps = 30;
    Player player(start);
    player.shots = "build/shots/ColorsVisit";
    for (const char* beach : {"colors/sea/water", "colors/sea/lagoon"}) {
        Data::MinigameEntry game;
        ASSERT_TRUE(Catalogue::World::TryFindMinigameEntry(Data::MinigameType::GameColors, game));
        Data::Manager::GameSession::LastCategoryEntered() = game.MenuCategory;
        Data::Manager::GameSession::Instance().StartSession(game.Path, "");
        KwLoader::UseLoaderType() = LoaderType::From_Menu_To_Game;
        SceneSwitcher::SwitchScene(SceneID::Playables);
        player.Until("Canvas/Safe/Home", 30);
        player.Wait(3);
        EXPECT_EQ(player.Find("Sea/Water")->Get<Sprite>()->art, beach);
        player.Press(Vec2(600, 400), 1);
        player.Move(Vec2(700, 420), 1);
        player.Wait(0.2);
        player.Shoot(beach == std::string("colors/sea/water") ? "first" : "second");
        player.Tap("Canvas/Safe/Home");
        player.Lift(1);
        player.Until([] { return !Playables::MinigameController::Instance(); }, 20);
        player.Until([] { return !KwLoader::IsLoading(); }, 20);
        player.Wait(1);
    }
}

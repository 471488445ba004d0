#include "engine/draw/Sprite.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

/// From the menu into the game and out again in the middle of a stroke, twice.
TEST(ColorsVisit, LeavesNothingBehind) {
    Start start;
    start.scene = "Menu";
    start.headless = true;
    start.fps = 30;
    Player player(start);
    player.shots = "build/shots/ColorsVisit";
    for (const char* beach : {"colors/sea/water", "colors/sea/lagoon"}) {
        EnterFromMenu(player, KivoWorld::Data::MinigameType::GameColors);
        player.Wait(2);
        EXPECT_EQ(player.Find("Sea/Water")->Get<Sprite>()->art, beach);
        player.Press(Vec2(600, 400), 1);
        player.Move(Vec2(700, 420), 1);
        player.Wait(0.2);
        player.Shoot(beach == std::string("colors/sea/water") ? "first" : "second");
        player.Tap("Canvas/Safe/Home");
        player.Lift(1);
        Come(player, "Menu");
    }
}

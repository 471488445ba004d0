/*
 * Draws games in windows of several shapes and measures the result in pixels. One test counts
 * spots that no scenery covers; the other compares where the same flower stands at the end of the
 * film and behind the question.
 */
#include "engine/draw/Stage.h"
#include "tests/tools/Item.h"
#include "tests/tools/Travel.h"
#include <gtest/gtest.h>

/// Each mini-game before a colour that nothing has: where it shines through, the scenery ends.
TEST(Windows, AreFilledByEveryGame) {
    Player player("Letters");
    for (const std::string& file : player.world.resources.List("templates/minigames", ".json")) {
        // Cuts off "minigames/" in front, 10 characters, and ".json" behind, 5 more:
        // "minigames/PickCorrect.json" has 26, and the 11 from position 10 on are "PickCorrect".
        const std::string game = file.substr(10, file.size() - 15);
        // The scene is put into memory under the game's name, so that Open() finds it without a
        // file on disk.
        player.world.resources.memory["scenes/" + game + ".json"] =
            R"({ "template": "workbench/Stage", "GameStage": { "game": "@)" + game + R"(" }, "set": { "Camera/Camera.background": [1, 0, 1] } })";
        player.world.Open(game);
        for (const Vec2& size : {Vec2(1024, 768), Vec2(1280, 720), Vec2(2340, 1080), Vec2(720, 1280), Vec2(3000, 720)}) {
            player.app.Resize(size);
            player.Wait(0.2);
            const draw::Image picture = The<Stage>().Picture();
            int bare = 0;
            for (int y = 0; y < int(size.y); y += 4)
                for (int x = 0; x < int(size.x); x += 4) {
                    const auto* pixel = picture.At(x, y);
                    // The limits leave a little room around pure magenta, 255, 0, 255, for
                    // rounding. Each fourth pixel in each direction is looked at, so thinner gaps
                    // can slip through.
                    bare += pixel[0] > 240 && pixel[1] < 15 && pixel[2] > 240;
                }
            EXPECT_EQ(bare, 0) << game << " at " << size.x << " x " << size.y;
        }
    }
}

/// Only the buttons seem to be new, also on upright tablets.
TEST(Windows, ShowTheQuestionWhereTheFilmHasEnded) {
    Start start;
    start.scene = "Menu";
    start.headless = true;
    for (const Vec2& size : {Vec2(768, 1024), Vec2(720, 1500)}) {
        start.size = size;
        Player player(start);
        player.Wait(2);
        EnterFromMenu(player, Item("GamePickCorrect"));
        WinAllLevels(player);
        player.Until("Question/Stage/Hill/Meadow/Row", 60);
        player.Wait(1);
        // Takes the first child of the row in the given stage. Both stages must still exist when
        // the question is up, since the two places are compared at the same moment.
        const auto flower = [&](const char* stage) { return *The<Stage>().ToPixels(*player.Find(std::string(stage) + "/Hill/Meadow/Row")->Children().front(), Vec3(0)); };
        EXPECT_LT(distance(flower("Ending/Stage"), flower("Question/Stage")), 0.1f) << size.x << " x " << size.y;
    }
}

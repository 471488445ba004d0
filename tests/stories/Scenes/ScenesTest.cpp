// From the list of all scenes into each of them: none minds what another one has left behind.
#include "engine/canvas/Picture.h"
#include "engine/driver/Player.h"
#include "game/workbench/SceneShelf.h"

// A single Player goes through all the scenes, so what one leaves behind is still there for the
// next.
TEST(Scenes, OpenOneAfterTheOther) {
    Player player("Scenes");
    player.goesOn = true;
    player.Frame();
    // Names are kept instead of tiles, since the list is left and opened again for each scene.
    std::vector<std::string> names;
    for (const auto& tile : player.Find("Shelves")->GetAllBelow<SceneTile>()) {
        names.push_back(tile->Object().Parent()->name + "/" + tile->Object().name);
        EXPECT_NE(tile->Object().Find("Thing")->Get<Picture>()->art, "pictures/clapper-board") << names.back() << " needs one of the \"pictures\" in Scenes.json";
    }
    EXPECT_GT(names.size(), 60);
    for (const std::string& name : names) {
        // Errors add up over the run; cutting at the earlier length leaves those of this scene.
        const std::size_t told = player.Errors().size();
        player.Find(name)->Get<SceneTile>()->Open();
        player.Wait(2);
        EXPECT_EQ(player.Errors().substr(told), "") << name;
        player.world.Open("Scenes");
        player.Until(name);
    }
}

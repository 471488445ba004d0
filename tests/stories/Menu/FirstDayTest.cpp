// The first hour of a child that knows nothing yet.
#include "game/menu/MenuManager.h"
#include "game/menu/tiles/GameMenuBaseTile.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "tests/tools/ByEye.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using Tile = Menu::GameMenuBaseTile;

class FirstDay : public ByEye {
protected:
    /// By its tile: the bar is closed until the balloon was tapped.
    void Open(const std::string& page) {
        // The menu has to be there and take input before anything is tapped, also after a game was
        // left.
        player.Until([&] { return player.world.First<Menu::MenuManager>() && KivInput::Instance()->IsEnableInput(); }, 40);
        // The pages are chosen on the main page, so from inside a category the way leads back
        // first.
        if (player.world.First<Menu::MenuManager>()->CurrentCategoryType() != GameMenuCategoryType::Main) TapWhenItCanBeSeen("Safe/Back");
        TapWhenItCanBeSeen("Seen/" + page);
        player.Wait(1);
    }
};
IN_EVERY_WINDOW(FirstDay);

/// All are reached in every window; each opens in one of them.
TEST_P(FirstDay, ReachesEachTileBeforeTheBalloonWasTapped) {
    player.shots = "build/shots/FirstDay" + std::to_string(int(window.x));
    TapWhenItCanBeSeen("Scenery/Start");
    std::set<Data::MinigameType> seen;
    for (const char* page : {"LifeSkills", "EmotionalLearning", "BrainTrainer", "Featured"}) {
        // The count rises only when no new tile is in reach. A page is thus searched at one
        // position until it has nothing new, then after one swipe, then after two. It is opened
        // anew in each round, and the swipes are repeated.
        for (int swipes = 0; swipes < 3;) {
            Open(page);
            for (int i = 0; i < swipes; ++i) {
                // Half a window to the left: at a width of 1280 from 1024 to 384.
                player.Drag(window * Vec2(0.8f, 0.5f), window * Vec2(0.3f, 0.5f), 0.5);
                player.Wait(1);
            }
            const auto tiles = player.world.All<Tile>();
            const auto next = std::ranges::find_if(tiles, [&](const auto& tile) { return IsInReach(tile->Object()) && !seen.contains(tile->Entry()->MinigameType); });
            if (next == tiles.end()) {
                ++swipes;
                continue;
            }
            const Data::MinigameType type = (*next)->Entry()->MinigameType;
            seen.insert(type);
            // Shares the games out among the windows: with four of them, type 6 is opened only
            // where the parameter is 2. The type is in seen by now, or a window that skips it
            // would find the same tile for ever.
            if (std::size_t(type) % WINDOWS.size() != GetParam()) continue;
            player.Tap(*The<Stage>().ToPixels((*next)->Object(), Vec3(0)));
            player.Wait(1);
            // Tv is left by its own Back button, so there is no wait for the menu scene to go.
            if (type == Data::MinigameType::Tv) {
                player.Tap("Back");
                player.Wait(1);
                continue;
            }
            player.Until([&] { return !player.world.Scene("Menu") && IsInReach(player.Find("Safe/Home")); }, 40);
            player.Shoot(ToText(type));
            TapWhenItCanBeSeen("Safe/Home");
        }
    }
    // Opening games must not count as the first click.
    EXPECT_FALSE(Playables::AdventureDatabase::FirstClickButton());
    for (const auto& island : Catalogue::World::CategoriesDatas())
        for (const auto& item : island.Minigames) EXPECT_TRUE(island.IslandType == GameMenuCategoryType::ChineseVideos || seen.contains(item.Type)) << ToText(item.Type);
}

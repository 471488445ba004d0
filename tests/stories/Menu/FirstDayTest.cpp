// The first hour of a child that knows nothing yet. It goes by what it sees: the screen is touched, and nothing else.
#include "engine/draw/Stage.h"
#include "game/menu/tiles/GameMenuBaseTile.h"
#include "game/playables/session/adventure/AdventureDatabase.h"
#include "tests/tools/Travel.h"
#include <gmock/gmock.h>

using namespace KivoWorld;
using Tile = Menu::GameMenuBaseTile;

static const std::vector<Vec2> WINDOWS{{1280, 720}, {1024, 768}, {2340, 1080}, {720, 1280}};

/// In one of the windows.
class FirstDay : public testing::TestWithParam<std::size_t> {
protected:
    static Start Fresh() {
        Start start;
        start.headless = true;
        start.fps = 30;
        start.size = WINDOWS[GetParam()];
        return start;
    }
    void TapWhenItCanBeSeen(const char* thing) {
        player.Until([&] { return IsInReach(player.Find(thing)); }, 40);
        player.Wait(1);
        player.Tap(thing);
    }
    /// Nothing lies over its middle.
    static bool IsInReach(Ref<SceneObject> thing) {
        const auto place = thing && thing->IsActive() ? The<Stage>().ToPixels(*thing, Vec3(0)) : std::nullopt;
        const auto touched = place ? The<Stage>().At(*place) : nullptr;
        return touched && (touched == thing || touched->IsBelow(*thing));
    }
    Player player{Fresh()};
};
INSTANTIATE_TEST_SUITE_P(Windows, FirstDay, testing::Range(std::size_t(0), WINDOWS.size()),
                         [](const auto& one) { return std::to_string(int(WINDOWS[one.param].x)) + "x" + std::to_string(int(WINDOWS[one.param].y)); });

/// All are reached in every window; each opens in one of them.
TEST_P(FirstDay, ReachesEachTileBeforeTheBalloonWasTapped) {
    const Vec2 window = WINDOWS[GetParam()];
    player.shots = "build/shots/FirstDay" + std::to_string(int(window.x));
    TapWhenItCanBeSeen("Scenery/Start");
    std::set<Data::MinigameType> seen;
    for (const char* page : {"LifeSkills", "EmotionalLearning", "BrainTrainer", "Featured"}) {
        for (int swipes = 0; swipes < 3;) {
            TapWhenItCanBeSeen(("Buttons/" + std::string(page)).c_str());
            player.Wait(1);
            for (int i = 0; i < swipes; ++i) {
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
            if (std::size_t(type) % WINDOWS.size() != GetParam()) continue;
            player.Tap(*The<Stage>().ToPixels((*next)->Object(), Vec3(0)));
            player.Wait(1);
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
    EXPECT_FALSE(Playables::AdventureDatabase::FirstClickButton());
    for (const auto& island : Catalogue::World::CategoriesDatas())
        for (const auto& item : island.Minigames) EXPECT_TRUE(island.IslandType == GameMenuCategoryType::ChineseVideos || seen.contains(item.Type)) << ToText(item.Type);
}

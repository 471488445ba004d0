// Which penguins, colours and obstacles a floe gets.
#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "game/minigames/penguins/Food.h"
#include "game/minigames/penguins/PuffyPinguinLevelGenerator.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Playables;
using namespace KivoWorld::Playables::CategoryGames::PuffyPinguin;

// Builds a level from each generator of each difficulty and compares what stands on the floe with
// what was asked for. Parameters are drawn first, then the prefab is instantiated and configured
// with them, and only then are penguins and obstacles counted. Afterwards the same parameters are
// noted as played, to see that the generator has no others to offer.
TEST(Floe, GivesEachPenguinItsOwnColourAndObstacles) {
    World world;
    world.resources.folders = {"build/content", "assets"};
    world.LoadProject();
    world.MakeObject(world.Root(), "Camera").Add<Camera>();
    const auto& levels = world.Load<DifficultyPool>("data/penguins/Difficulties");
    for (int difficulty = 0; difficulty < levels.DifficultyCount(); ++difficulty)
        for (const auto& generator : levels.GetDifficultySettings(difficulty).GetLevelGenerators()) {
            SCOPED_TRACE(generator->Path());
            PlayedMinigame played;
            const auto parameters = generator->GetRandomParameters(played);
            const auto level = world.Template(generator->LevelPrefabs.front()).Instantiate();
            generator->ConfigureLevel(*level->Get<PrefabComponentsCache>(), parameters);
            const auto penguins = level->GetAllBelow<Pinguin>();
            // Difficulties count from 0, so the first has one penguin and the third has three.
            EXPECT_EQ(int(penguins.size()), difficulty + 1);
            std::set<std::string> cloths;
            for (const auto& penguin : penguins) {
                cloths.insert(penguin->Object().Find("Look/Belly/Skin/Cloth")->Get<Sprite>()->art);
                EXPECT_FALSE(penguin->PointsLeft().empty());
            }
            // The set drops repeated pictures, so equal sizes mean that no two penguins wear the
            // same cloth.
            EXPECT_EQ(cloths.size(), penguins.size());
            std::size_t markers = 0;
            for (const auto& group : level->GetAllBelow<FoodGroup>()) markers += group->BuildObstacleList().size();
            // Each entry in the lists of the food groups must have its obstacle in the level, and
            // no obstacle may stand there without one.
            EXPECT_EQ(level->GetAllBelow<Obstacle>().size(), markers);

            played.MinigameParameters.push_back(parameters);
            // The record is new for each generator, so this one entry is enough to leave it
            // without a choice.
            EXPECT_EQ(generator->GetRandomParameters(played), nullptr) << "it was played before";
            level->Destroy();
            world.Frame();
        }
}

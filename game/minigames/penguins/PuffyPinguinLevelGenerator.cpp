/*
 * Builds a level from its parameters. For each group it picks a letter and a colour, dresses one
 * of the penguins already in the level, creates the food group and puts obstacles at the places
 * that the group returns. Each penguin is also entered in the score handler, whose check starts
 * last.
 */
#include "PuffyPinguinLevelGenerator.h"
#include "Food.h"
#include "PointScoreHandler.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/blocks/GroupMotion.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

using namespace Core::Helpers::Extensions;

ASSET(GroupConfig);
ASSET(PuffyPinguinLevelGenerator);
COMPONENT(PrefabLoader);

std::shared_ptr<const IMinigameParameters> PuffyPinguinLevelGenerator::GetRandomParameters(const PlayedMinigame& played) {
    // Colours and obstacle pictures don't count in the comparison, so a level that differs only in
    // these is taken as played and yields null.
    for (const auto& parameters : played.MinigameParameters)
        if (const auto* known = dynamic_cast<const PuffyPinguinParameters*>(parameters.get()); known && *known == _parameters) {
            Log::Error("level recycled ( not enough level made by designer ) scriptable: " + std::string(Name()), CLASS_NAME);
            return nullptr;
        }
    return std::make_shared<PuffyPinguinParameters>(_parameters);
}

void PuffyPinguinLevelGenerator::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    Log::Info("LOADING: " + std::string(Name()));
    // Parameters of another type throw here, before anything is built.
    const auto& all = dynamic_cast<const PuffyPinguinParameters&>(*parameters);
    SceneObject& level = cache.Object();
    const auto loader = level.Add<PrefabLoader>();
    const auto score = level.GetBelow<PointScoreHandler>();
    const auto intro = cache.IntroIn.front()->Object().GetBelow<GroupMove>();
    const auto& penguins = cache.CountUpdater->Objects;
    // Only as many as there are groups are switched on again below.
    for (const auto& penguin : penguins) penguin->SetActive(false);
    std::vector<ColorConfig> colors = _parameters.ColorConfig();
    ListExtensions::Shuffle(colors);
    for (std::size_t i = 0; i < all.Groups().size(); ++i) {
        const GroupConfig& config = *all.Groups()[i];
        const LetterType& letter = ListExtensions::RandomEntry(config.Letters);
        // Throws when there are more groups than penguins; the colours are checked in the same
        // way.
        const auto penguin = penguins.at(i)->Get<Pinguin>();
        penguin->InjectConfig(letter.PinguinLetter, colors.at(i).ClothTexture, letter.LetterSound);
        penguin->Object().SetActive(true);
        score->AddPinguin(*penguin);
        const auto group = loader->Create(config.Group);
        // The intro gets the destination in the space of the penguin's parent, not of the world.
        intro->SetDestination(int(i), penguin->Object().Parent()->FromWorld() * group->PinguinDestination->WorldPosition());
        group->SetupGroup(*all.ItemPrefab(), *penguin, letter.GroupLetter, colors[i].Color);
        std::vector<Vec3> places = group->BuildObstacleList();
        ListExtensions::Shuffle(places);
        for (const Vec3& place : places) {
            const auto obstacle = loader->Create(all.ObstaclePrefab());
            obstacle->Object().SetWorldPosition(place);
            obstacle->Setup(all.MaxLostOnCollision(), ListExtensions::RandomEntry(all.ObstacleAsset()));
        }
    }
    score->StartChecking();
}

}

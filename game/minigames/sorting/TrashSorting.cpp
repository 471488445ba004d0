/*
 * Ties the rubbish game to its controller, and its generator to the level. The controller's two
 * events are passed on to lists of actions set in the data. When a level is configured, the
 * generator looks up the game above it for the configuration of the current language and hands
 * this to the level with the drawn parameters.
 */
#include "TrashSorting.h"
#include "TrashSortingLevel.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

COMPONENT(TrashSorting);
ASSET(TrashSortingLevelGenerator);

void TrashSorting::OnStart() {
    // Without a controller nothing is subscribed, and neither list of actions is run.
    if (!_controller) return;
    _controller->OnStartLevelAction.Add(this, &TrashSorting::HandleOnStartLevel);
    _controller->OnReachedGoalAction.Add(this, &TrashSorting::HandleOnReachedGoal);
}

void TrashSorting::Check(const SortingConfiguration::Tell& tell) const {
    // Goes through all languages and not just the current one, so a fault in any of them is told.
    for (const auto& [language, configuration] : _localizeConfiguration->Configurations) configuration->Check(tell);
}

void TrashSorting::HandleOnStartLevel() { InvokeExtensions::InvokeArray(_onLevelStart); }
void TrashSorting::HandleOnReachedGoal() { InvokeExtensions::InvokeArray(_onReachedGoal); }

std::shared_ptr<const IMinigameParameters> TrashSortingLevelGenerator::GetRandomParameters(const PlayedMinigame&) {
    const auto drawn = std::make_shared<TrashSortingLevelParameters>();
    Draw(*drawn);
    return drawn;
}

void TrashSortingLevelGenerator::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    // The level has to hang somewhere below the game, because the configuration is found by
    // searching upwards.
    const auto game = cache.Object().GetAbove<TrashSorting>();
    cache.Get<TrashSortingLevel>()->Initialize(*game->Configuration(), dynamic_cast<const TrashSortingLevelParameters&>(*parameters));
}

// Its initializer adds the rule when the program starts; the value itself is never read. Each
// fault is prefixed with the template it was found in.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    EachTemplate([&](const std::string& place, const SceneObject& original) {
        const auto game = original.Get<TrashSorting>();
        if (game) game->Check([&](const std::string& fault) { tell(place + ": " + fault); });
    });
});

}

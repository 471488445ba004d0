/*
 * Declares the game component, which holds the configurations by language and reacts to the
 * controller, and the generator for its levels. The two meet when a level is configured: the
 * generator asks the game for its configuration.
 */
#pragma once
#include "SortingLevelGenerator.h"
#include "TrashSortingConfiguration.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

/// The game itself: knows what there is to sort, and tells when a level begins and when it is won.
class TrashSorting : public Component {
public:
    // Chosen anew at each call, so a change of language counts from the next level that is
    // configured.
    Ref<TrashSortingConfiguration> Configuration() const { return _localizeConfiguration->GetLocalizeConfiguration(); }
    void Check(const SortingConfiguration::Tell& tell) const;

private:
    void OnStart() override;
    void HandleOnStartLevel();
    void HandleOnReachedGoal();

    Ref<TrashSortingLocalizeConfig> _localizeConfiguration;
    // May be missing; then the two lists below stay silent.
    Ref<MinigameController> _controller;
    // Run in answer to the controller's start of a level and to its reached goal.
    std::vector<Ref<Invokable>> _onLevelStart, _onReachedGoal;

    BOOST_DESCRIBE_CLASS(TrashSorting, (Component), (), (), (_localizeConfiguration, _controller, _onLevelStart, _onReachedGoal))
};

class TrashSortingLevelGenerator : public SortingLevelGenerator {
public:
    void ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) override;
    std::shared_ptr<const IMinigameParameters> GetRandomParameters(const PlayedMinigame& excluding) override;

    BOOST_DESCRIBE_CLASS(TrashSortingLevelGenerator, (SortingLevelGenerator), (), (), ())
};

}

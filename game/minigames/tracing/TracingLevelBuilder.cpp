/*
 * Supplies the list of figures for a tracing game and starts its stage with them. TraceLevels also
 * serves the stage later, between levels.
 */
#include "TracingLevelBuilder.h"
#include "TracesSequence.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

ASSET(TracingLevelBuilder);

/// Developers go through a tracing game in its order.
static bool IsTracingLevels() {
    using enum Data::MinigameType;
    return std::ranges::any_of(std::array{GameTracingLetters, GameTracingNumbers, GameShapes}, &MinigameDebugContext::IsFor);
}

std::vector<TemplateName> TracingLevelBuilder::TraceLevels() const {
    // A copy, so that shuffling leaves the configured order alone.
    std::vector<TemplateName> all = _traceLevels;
    if (!_useLevelsInSequence && !IsTracingLevels()) Core::Helpers::Extensions::ListExtensions::Shuffle(all);
    return all;
}

void TracingLevelBuilder::ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>&) {
    const auto stage = level.Get<TracesSequence>();
    // Must come before LoadNextTrace, which takes its figure from this list at once and ends the
    // session if it finds none.
    stage->InjectLevelList(TraceLevels());
    stage->LoadNextTrace();
}

}

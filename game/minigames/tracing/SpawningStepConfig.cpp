/*
 * Fills a path with sleeping picture steps, varied in size, place and turn within the limits of
 * the configuration.
 */
#include "SpawningStepConfig.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/presentation/tweens/Followers.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

ASSET(SpawningStepConfig);

void SpawningStepConfigTracingLetterExtensions::SetupStepController(SpawningStepConfig& config, SplineUser& controller, int amount) {
    auto& pictures = config.StepSvgs();
    // Shuffles the configuration's own list, so the new order stays there after the call.
    Core::Helpers::Extensions::ListExtensions::Shuffle(pictures);
    for (int i = 0; i < amount && !pictures.empty(); ++i) {
        const auto made = config.ClipPrefab()->Instantiate(&controller.Object(), [](SceneObject& step) { step.SetActive(false); });
        const auto step = made->Get<Presentation::ClippedRandomizer>();
        step->SetScaleOffset(config.MinScale(), config.MaxScale(), config.PositionOffset());
        step->SetRotation(config.MinZRotation(), config.MaxZRotation());
        // Three pictures for seven steps run 0, 1, 2, 0, 1, 2, 0, so each appears before any
        // repeats.
        step->SetEntry(pictures[std::size_t(i) % pictures.size()], config.OnPopSound());
    }
    // Comes last, when all the steps are already children of the controller.
    controller.Rebuild();
}

}

/*
 * Cuts a level down to the wanted number of differences: the first in the list stay to be found,
 * and the rest are put in their found state. Colliders below them are then handed to the hint
 * system, if there is one. A rule over the assets checks that the number is in range and that each
 * listed picture has enough.
 */
#include "FindDifferencesLevelBuilder.h"
#include "Difference.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::FindDifferences {

ASSET(FindDifferencesLevelBuilder);

void FindDifferencesLevelBuilder::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>&) {
    auto& differences = cache.CountUpdater->Objects;
    // The list is the updater's own, not a copy, so the shuffle changes its order there too. It
    // must come before the cut, as the order decides which ones stay.
    if (cache.CountUpdater->RandomOrder) Core::Helpers::Extensions::ListExtensions::Shuffle(differences);
    // With 8 in the picture and 5 wanted, those at 5, 6 and 7 are disabled. If there are no more
    // than wanted, nothing happens.
    for (std::size_t i = std::size_t(_differencesAmount); i < differences.size(); ++i)
        if (const auto difference = differences[i]->Get<DifferenceFoundAnimation>()) difference->ForceDisabled();
    const auto hints = HintSystem::Instance();
    if (!hints) return;
    for (const auto& difference : differences)
        if (const auto collider = difference->GetBelow<Collider>(true)) hints->AddHintTap(collider);
}

/// A picture has as many differences as a child is to find in it.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    if (!World::Get().resources.Has("data/differences/Difficulties.json")) return;
    const auto& levels = World::Get().Load<DifficultyPool>("data/differences/Difficulties");
    for (int i = 0; i < levels.DifficultyCount(); ++i)
        for (const auto& generator : levels.GetDifficultySettings(i).GetLevelGenerators()) {
            // The pool may hold no other kind of generator: the cast to a reference throws
            // std::bad_cast for one.
            const int wanted = dynamic_cast<const FindDifferencesLevelBuilder&>(*generator).DifferencesAmount();
            if (wanted < 1 || wanted > FindDifferencesLevelBuilder::MOST) tell(generator->Path() + ": 1 to 12 differences can be wanted");
            for (const std::string& path : generator->LevelPrefabs)
                if (int(World::Get().Template(path).template Get<CountUpdater>()->Objects.size()) < wanted) tell(path + ": has fewer than " + std::to_string(wanted) + " differences");
        }
});

}

/*
 * Applies the difficulty settings to a level through its PrefabComponentsCache. Counts go through
 * Choose, which turns on the front of each list and turns off the rest; sprite themes go to the
 * match updaters whose objects are active.
 */
#include "DifficultyModifier.h"
#include "PrefabComponentsCache.h"
#include "SpriteLibrary.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/blocks/MatchUpdater.h"

namespace KivoWorld::Playables {

ASSET(DifficultyModifier);
ASSET(CountsModifier);
ASSET(SpriteAssetsModifier);

using Core::Helpers::Extensions::ListExtensions::Shuffle;

/// The first few take part.
template <class T, class Set> static void Choose(std::vector<Ref<T>>& all, int amount, bool isMixed, const Set& set) {
    // Reorders the caller's own list, so a mixed level keeps the new order afterwards.
    if (isMixed) Shuffle(all);
    // Empty entries use up a place: with amount 3 and nothing at index 1, two are turned on. An
    // amount beyond the size turns on all, 0 none.
    for (std::size_t i = 0; i < all.size(); ++i)
        if (all[i]) set(*all[i], int(i) < amount);
}

void CountsModifier::ApplyModifier(PrefabComponentsCache& level) {
    CountUpdater& updater = *level.CountUpdater;
    updater.CheckDisabled();
    const auto activate = [](SceneObject& object, bool isOn) { object.SetActive(isOn); };
    Choose(updater.Slots, SlotAmount, updater.RandomOrder, activate);
    Choose(updater.Objects, ObjectAmount, updater.RandomOrder, activate);
    Choose(updater.SharedUpdaters, GroupAmount, updater.RandomOrder, [](SharedUpdater& shared, bool isOn) { shared.Setup(isOn); });
}

void SpriteAssetsModifier::ApplyModifier(PrefabComponentsCache& level) {
    for (const auto& updater : level.MatchUpdater) {
        if (!updater || !updater->Object().IsActive()) continue;
        updater->ResetObjectSpriteLibrary(_objectSpriteLibrary);
        updater->ResetSlotSpriteLibrary(_slotSpriteLibrary);
    }
}

}

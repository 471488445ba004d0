#include "DifficultyModifier.h"
#include "PrefabComponentsCache.h"
#include "SpriteLibrary.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/blocks/LaidTable.h"
#include "game/playables/blocks/MatchUpdater.h"

namespace KivoWorld::Playables {

ASSET(DifficultyModifier);
ASSET(CountsModifier);
ASSET(DumplingDashModifier);
ASSET(IcebreakerModifier);
ASSET(SpriteAssetsModifier);

using Core::Helpers::Extensions::ListExtensions::Shuffle;

/// The first few take part.
template <class T, class Set> static void Choose(std::vector<Ref<T>>& all, int amount, bool isMixed, const Set& set) {
    if (isMixed) Shuffle(all);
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

void DumplingDashModifier::ApplyModifier(PrefabComponentsCache& level) {
    if (_possiblesValues.empty() || level.CountUpdater->Slots.empty()) return Log::Error("'" + Path() + "' has no sums, or the level no slot", level.Object().Path());
    const DumpDashValues& values = _possiblesValues[std::size_t(The<Random>().Between(0, int(_possiblesValues.size())))];
    LaidTable::Lay(level, values.SlotValue, values.PlateValues, *_foodLibrary);
}

void IcebreakerModifier::ApplyModifier(PrefabComponentsCache& level) {
    const auto word = level.Object().GetBelow<IIcebreakerWord>(true);
    if (!word || _words.empty()) return Log::Error("'" + Path() + "' has no words, or the level none to break", level.Object().Path());
    word->Reset(_words[std::size_t(The<Random>().Between(0, int(_words.size())))], _breakCount);
}

void SpriteAssetsModifier::ApplyModifier(PrefabComponentsCache& level) {
    for (const auto& updater : level.MatchUpdater) {
        if (!updater || !updater->Object().IsActive()) continue;
        updater->ResetObjectSpriteLibrary(_objectSpriteLibrary);
        updater->ResetSlotSpriteLibrary(_slotSpriteLibrary);
    }
}

}

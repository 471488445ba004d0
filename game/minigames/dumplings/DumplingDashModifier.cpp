/*
 * Lays a random sum from its own list on the level's table, through the same LaidTable as the
 * level builder.
 */
#include "DumplingDashModifier.h"
#include "LaidTable.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include "game/playables/loop/SpriteLibrary.h"

namespace KivoWorld::Playables {

ASSET(DumplingDashModifier);

void DumplingDashModifier::ApplyModifier(PrefabComponentsCache& level) {
    // Both are needed below: a sum to choose and a slot to lay it for. Without them the level
    // stays as it was.
    if (_possiblesValues.empty() || level.CountUpdater->Slots.empty()) return Log::Error("'" + Path() + "' has no sums, or the level no slot", level.Object().Path());
    // The upper bound is the size itself, so this relies on Between leaving it out.
    const DumpDashValues& values = _possiblesValues[std::size_t(The<Random>().Between(0, int(_possiblesValues.size())))];
    if (const auto hints = HintSystem::Instance()) hints->ClearHints();         // they showed other plates
    LaidTable::Lay(level, values.SlotValue, values.PlateValues, *_foodLibrary);
}

}

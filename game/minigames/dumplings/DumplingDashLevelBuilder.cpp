/*
 * Chooses a sum that hasn't been played yet and lays the table for it. GetRandomParameters
 * compares its list with the parameters already played and wraps its choice in the same type,
 * which ConfigureLevel then unpacks for LaidTable. While debugging, the sums come in their order
 * instead. A rule over the assets checks that each can be made of one or two plates.
 */
#include "DumplingDashLevelBuilder.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "LaidTable.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"
#include "game/playables/loop/SpriteLibrary.h"
#include <numeric>

namespace KivoWorld::Playables::CategoryGames::DumplingDash {

using namespace Core::Helpers::Extensions;

ASSET(DumplingDashLevelBuilder);

int DumpDashValues::Total() const { return std::accumulate(_slotValues.begin(), _slotValues.end(), 0); }

// Takes each plate alone, or with a partner from those after it, so that none is paired with
// itself: for 6, one plate of 3 isn't enough, but two are.
bool DumpDashValues::CanBeMade() const {
    for (auto plate = _plateValues.begin(); plate != _plateValues.end(); ++plate)
        if (*plate == Total() || std::find(plate + 1, _plateValues.end(), Total() - *plate) != _plateValues.end()) return true;
    return false;
}

std::shared_ptr<const IMinigameParameters> DumplingDashLevelBuilder::GetRandomParameters(const PlayedMinigame& played) {
    if (MinigameDebugContext::IsFor(Data::MinigameType::GameDumplingDash)) {
        int& index = The<MinigameDebugContext>().CurrentIndex;
        // The remainder keeps an index beyond the end in range: 7 in a list of 5 gives 2. The list
        // must not be empty.
        const DumpDashValues& values = _possiblesValues[std::size_t(index) % _possiblesValues.size()];
        index = ListExtensions::NextCircularIndex(_possiblesValues, index);
        if (index == 0) Log::Warning("DumplingDash value wrapped to head");
        return std::make_shared<DumplingDashParameters>(values);
    }
    std::vector<DumpDashValues> unplayed = _possiblesValues, asked;
    for (const auto& parameters : played.MinigameParameters)
        if (const auto* dash = dynamic_cast<const DumplingDashParameters*>(parameters.get())) {
            // Equal means the same numbers on card and plates in the same order; 2 and 3 is
            // another entry than 3 and 2.
            const auto same = std::ranges::find(unplayed, dash->DashValues);
            if (same != unplayed.end()) unplayed.erase(same);
            asked.push_back(dash->DashValues);
        }
    // All have been played. The caller gets null and has to be ready for it.
    if (unplayed.empty()) {
        Log::Error("DUPLICATED Dumpling Dash configuration on the same session!!", CLASS_NAME);
        return nullptr;
    }
    const auto isAsked = [&](const DumpDashValues& values) { return std::ranges::find(asked, values.SlotValues(), &DumpDashValues::SlotValues) != asked.end(); };
    // Cards shown before are dropped only while a new one is left, so the list can't become empty
    // here. If 2 and 3 was played, the same card with other plates waits until the other cards
    // have come.
    if (!std::ranges::all_of(unplayed, isAsked)) std::erase_if(unplayed, isAsked);             // other plates make no new sum
    return std::make_shared<DumplingDashParameters>(ListExtensions::RandomEntry(unplayed));
}

void DumplingDashLevelBuilder::ConfigureLevel(PrefabComponentsCache& level, const std::shared_ptr<const IMinigameParameters>& parameters) {
    // The parameters must be there and of this type: the cast to a reference throws std::bad_cast
    // for another, and a null pointer can't be followed.
    const auto& values = dynamic_cast<const DumplingDashParameters&>(*parameters).DashValues;
    LaidTable::Lay(level, values.SlotValues(), values.PlateValues(), *_foodLibrary);
}

/// Each sum of the game can be made of one or two plates.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    if (!World::Get().resources.Has("data/dumplings/Difficulties.json")) return;
    const auto& levels = World::Get().Load<DifficultyPool>("data/dumplings/Difficulties");
    for (int i = 0; i < levels.DifficultyCount(); ++i)
        for (const auto& generator : levels.GetDifficultySettings(i).GetLevelGenerators())
            for (const DumpDashValues& values : dynamic_cast<const DumplingDashLevelBuilder&>(*generator).PossiblesValues())
                if (!values.CanBeMade()) tell(generator->Path() + ": no plates make " + std::to_string(values.Total()));
});

}

/*
 * Describes one row of worms, sets it up in the scene and mixes it. GetRandomParameters hands out
 * a copy of the configured row unless it was played before; ConfigureLevel puts such a copy in
 * order and gives it to the slots and then to the worms. GetRandomizedSequence makes the mixed
 * rows for the introduction, and a separate asset rule checks how many worms each configured row
 * has.
 */
#include "PanFluteLevelBuilder.h"
#include "OrderedItemHandler.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/Difficulty.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables::CategoryGames::PanFlute {

using Core::Helpers::Extensions::ListExtensions::Shuffle;

ASSET(PanFluteLevelBuilder);

static constexpr int MOST_TRIES = 100;

static const std::string& NameOf(const ItemData& item) { return item.OrderedItem->Object().name; }

bool PanFluteParameters::operator==(const PanFluteParameters& other) const {
    // Names stand for the templates. The listed order is compared, not the resulting one: {b, a}
    // ascending and {a, b} descending differ, though InOrder gives b, a for both.
    return LevelOrder == other.LevelOrder && std::ranges::equal(Items, other.Items, {}, NameOf, NameOf);
}

std::vector<ItemData> PanFluteParameters::InOrder() const {
    std::vector<ItemData> items = Items;
    // Names compare character by character, so going down "Worm_9" comes before "Worm_10".
    // Ascending is not sorted at all.
    if (LevelOrder == Order::Descending) std::ranges::stable_sort(items, std::greater(), NameOf);
    return items;
}

std::shared_ptr<const IMinigameParameters> PanFluteLevelBuilder::GetRandomParameters(const PlayedMinigame& excluding) {
    for (const auto& played : excluding.MinigameParameters)
        if (const auto* row = dynamic_cast<const PanFluteParameters*>(played.get()); row && *row == _parameters) {
            KivLogger::LogError(std::string(CLASS_NAME), "DUPLICATED pan flute configuration on the same session!!");
            return nullptr;
        }
    return std::make_shared<PanFluteParameters>(_parameters);
}

void PanFluteLevelBuilder::ConfigureLevel(PrefabComponentsCache& cache, const std::shared_ptr<const IMinigameParameters>& parameters) {
    const auto items = dynamic_cast<const PanFluteParameters&>(*parameters).InOrder();
    // The slots come first, as PreloadItem puts each worm into one of them.
    cache.Object().GetBelow<SlotPositioner>()->Initialize(items);
    cache.Object().GetBelow<OrderedItemHandler>()->PreloadItem(items);
}

SequenceGenerator::Sequence SequenceGenerator::GetRandomizedSequence(const std::vector<int>& expectedOrder) {
    Sequence sequence;
    std::vector<int> row = expectedOrder, previous = expectedOrder;
    for (int i = 0; i < Iteration; ++i) {
        Shuffle(row);
        // The tries are limited because with two worms no row differs both from {0, 1} and from a
        // previous {1, 0}; then the last one drawn is taken.
        for (int tries = 0; tries < MOST_TRIES && (row == expectedOrder || row == previous); ++tries) Shuffle(row);
        sequence.SnapShots.push_back(row);
        previous = row;
    }
    Shuffle(sequence.SnapShots);
    return sequence;
}

/// A row has two to six worms.
[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    if (!World::Get().resources.Has("data/panflute/Difficulties.json")) return;
    const auto& levels = World::Get().Load<DifficultyPool>("data/panflute/Difficulties");
    for (int i = 0; i < levels.DifficultyCount(); ++i)
        for (const auto& generator : levels.GetDifficultySettings(i).GetLevelGenerators()) {
            const std::size_t worms = dynamic_cast<const PanFluteLevelBuilder&>(*generator).Parameters().Items.size();
            if (worms < PanFluteLevelBuilder::FEWEST || worms > PanFluteLevelBuilder::MOST) tell(generator->Path() + ": a row has 2 to 6 worms");
        }
});

}

/*
 * Deals a sum and its plate values out to the objects of a level, then sets up the hints. Object
 * names carry the numbers: Lay writes them, and ShowPlates finds plates by them afterwards, so
 * naming and switching on must come before the hints.
 */
#include "LaidTable.h"
#include "BcSlotCalculate.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/blocks/NumberPanel.h"
#include "game/playables/blocks/Updaters.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/HintSystem.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables {

using namespace Core::Helpers::Extensions;

/// One plate, or two that make the sum together.
static void ShowPlates(HintSystem& hints, const CountUpdater& table, int total, const std::vector<int>& plateValues) {
    // Spare plates may still bear an old number, hence the test for active ones. The plate passed
    // as beside is left out, so that 3 + 3 needs two plates and not the same one twice.
    const auto plate = [&](int dumplings, const SceneObject* beside) -> Ref<SceneObject> {
        const auto found = std::ranges::find_if(table.Objects, [&](const auto& one) { return one->IsActiveItself() && one.Get() != beside && one->name == std::to_string(dumplings); });
        return found == table.Objects.end() ? nullptr : *found;
    };
    const auto show = [&](const SceneObject& one) { hints.AddHintDrag(table.Slots.front(), one.Get<Collider>(), 0); };
    if (const auto right = plate(total, nullptr)) return show(*right);
    // For a total of 7 with plates 2, 4 and 5 there is no 7, so 2 looks for 5 and both are shown.
    // If no pair fits, no hint is added.
    for (const int dumplings : plateValues) {
        const auto first = plate(dumplings, nullptr), second = plate(total - dumplings, first.Get());
        if (!second) continue;
        show(*first);
        return show(*second);
    }
}

void LaidTable::Lay(PrefabComponentsCache& level, const std::vector<int>& slotValues, const std::vector<int>& plateValues, const SpriteLibrary& food) {
    CountUpdater& updater = *level.CountUpdater;
    updater.CheckDisabled();
    std::string sum;
    // The values 2 and 3 give "2+3"; a single 5 gives "5".
    for (const int value : slotValues) sum += (sum.empty() ? "" : "+") + std::to_string(value);
    SceneObject& slot = *updater.Slots.front();
    slot.name = sum;
    slot.Get<BcSlotCalculate>()->CacheSlotValues(slotValues);
    slot.GetBelow<NumberPanel>(true)->SetupPanel(sum);
    // Must come before the values are dealt out, since value i goes to object i.
    if (updater.RandomOrder) ListExtensions::Shuffle(updater.Objects);
    for (std::size_t i = 0; i < updater.Objects.size(); ++i) {
        // With three values and five objects, the first three are on and the last two off; values
        // beyond the number of objects are dropped.
        const bool isOn = i < plateValues.size();
        if (isOn) updater.Objects[i]->name = std::to_string(plateValues[i]);
        updater.Objects[i]->SetActive(isOn);
    }
    for (const auto& child : level.Object().GetAllBelow<ChildUpdater>()) child->InvokeAction();
    const auto kinds = food.Library();
    if (const auto pictures = level.Object().GetBelow<SpriteUpdater>(); pictures && !kinds.empty())
        pictures->SwapSprites(ListExtensions::RandomEntry(kinds).KeyName);
    if (const auto hints = HintSystem::Instance()) ShowPlates(*hints, updater, slot.Get<BcSlotCalculate>()->SlotCountValue(), plateValues);
}

}

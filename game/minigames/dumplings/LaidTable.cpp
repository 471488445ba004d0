#include "LaidTable.h"
#include "BcSlotCalculate.h"
#include "game/playables/blocks/CountUpdater.h"
#include "game/playables/blocks/NumberPanel.h"
#include "game/playables/blocks/Updaters.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Playables {

using namespace Core::Helpers::Extensions;

void LaidTable::Lay(PrefabComponentsCache& level, const std::vector<int>& slotValues, const std::vector<int>& plateValues, const SpriteLibrary& food) {
    CountUpdater& updater = *level.CountUpdater;
    updater.CheckDisabled();
    std::string sum;
    for (const int value : slotValues) sum += (sum.empty() ? "" : "+") + std::to_string(value);
    SceneObject& slot = *updater.Slots.front();
    slot.name = sum;
    slot.Get<BcSlotCalculate>()->CacheSlotValues(slotValues);
    slot.GetBelow<NumberPanel>(true)->SetupPanel(sum);
    if (updater.RandomOrder) ListExtensions::Shuffle(updater.Objects);
    for (std::size_t i = 0; i < updater.Objects.size(); ++i) {
        const bool isOn = i < plateValues.size();
        if (isOn) updater.Objects[i]->name = std::to_string(plateValues[i]);
        updater.Objects[i]->SetActive(isOn);
    }
    for (const auto& child : level.Object().GetAllBelow<ChildUpdater>()) child->InvokeAction();
    const auto kinds = food.Library();
    if (const auto pictures = level.Object().GetBelow<SpriteUpdater>(); pictures && !kinds.empty())
        pictures->SwapSprites(ListExtensions::RandomEntry(kinds).KeyName);
}

}

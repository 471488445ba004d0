/*
 * Moves things from the collector to the holders under the block's input number, and puts those
 * that still exist back under its output number. _items carries them from launch to end.
 */
#include "CollectorBlocks.h"
#include "game/jobs/runner/ItemCollector.h"
#include "engine/data/Describe.h"
#include "GroupDraggableItem.h"

namespace KivoWorld::Jobs {

COMPONENT(CreateItemFromCollectorBlock);

void CreateItemFromCollectorBlock::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    const auto collector = ItemCollector::Instance();
    // The spare things go through the queue too, so the loop below treats them like delivered
    // ones.
    if (input == INITIAL_INPUT || collector->ContainersCount() == 0)
        for (const auto& holder : _itemHolders) collector->Enqueue(input, *_debugItemPrefab->Instantiate(&*holder));
    for (const auto& holder : _itemHolders) {
        const auto object = collector->DequeueAndAttachTo(input, *holder);
        // Fewer things than holders leave the last holders empty.
        if (!object) break;
        object->position = Vec3(0);
        object->scale = Vec3(_itemScale);
        object->SetActive(true);
        // Each thing must have a DraggableItem, which is used unchecked.
        const auto item = object->Get<House::DraggableItem>();
        item->EnableDraggable(_isActiveDraggable);
        if (const auto group = object->Get<GroupDraggableItem>()) group->SetGroupState(_isActiveDraggable ? GroupDraggableState::Enable : GroupDraggableState::Disable);
        _items.push_back(item);
    }
    JobBlockInteger::LaunchBlock(input, onJobBlockEnds);
}

void CreateItemFromCollectorBlock::OnBlockEnded(int, int jobOutput) {
    for (const auto& item : _items)
        if (item) ItemCollector::Instance()->Enqueue(jobOutput, item->Object());
}

}

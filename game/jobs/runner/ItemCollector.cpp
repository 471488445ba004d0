/*
 * Parks objects asleep under the collector, in first-in, first-out queues, until they are handed
 * to a new parent.
 */
#include "ItemCollector.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Jobs {

COMPONENT(ItemCollector);

void ItemCollector::Enqueue(int collectorID, SceneObject& item) {
    item.SetActive(false);
    item.SetParent(Object());
    _containers[collectorID].push_back(item);
}

Ref<SceneObject> ItemCollector::DequeueAndAttachTo(int collectorID, SceneObject& parent, bool keepWorldPosition) {
    // Items that were destroyed while waiting are dropped first, so null means no live one is
    // left.
    auto& queue = _containers[collectorID];
    while (!queue.empty() && (!queue.front() || queue.front()->IsEnding())) queue.pop_front();
    if (queue.empty()) return nullptr;
    const Ref<SceneObject> item = queue.front();
    queue.pop_front();
    item->SetParent(parent, keepWorldPosition ? Keep::WorldPlace : Keep::LocalPlace);
    return item;
}

}

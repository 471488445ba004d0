#pragma once
#include "game/core/base/Singleton.h"

namespace KivoWorld::Jobs {

/// Keeps objects while one block of a job ends and another begins: queues by a number that the blocks hand on. Queued objects are asleep.
class ItemCollector : public Core::Base::ComponentSingleton<ItemCollector> {
public:
    static constexpr int COLLECTOR_ID_START = 10000;

    int ContainersCount() const { return int(_containers.size()); }
    int NewCollector() { return ++_collectorID; }
    /// Made empty if there was none.
    std::deque<Ref<SceneObject>>& GetContainer(int collectorID) { return _containers[collectorID]; }
    void Enqueue(int collectorID, SceneObject& item);
    /// The oldest one, still asleep; null when there is none.
    Ref<SceneObject> DequeueAndAttachTo(int collectorID, SceneObject& parent, bool keepWorldPosition = false);

private:
    int _collectorID = COLLECTOR_ID_START;
    std::map<int, std::deque<Ref<SceneObject>>> _containers;

    BOOST_DESCRIBE_CLASS(ItemCollector, (Core::Base::ComponentSingleton<ItemCollector>), (), (), ())
};

}

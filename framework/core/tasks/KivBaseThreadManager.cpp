/*
 * Carries work off the main thread and back. RunAsync starts a routine that waits, frame by frame,
 * for a free place and then hands the action to the workers. QueueOnMainThread posts a function
 * that lists the action for OnUpdate to run.
 */
#include "KivBaseThreadManager.h"
#include "engine/core/Workers.h"
#include "engine/data/Describe.h"

namespace Kiv::Base {

COMPONENT(KivBaseThreadManager);

void KivBaseThreadManager::RunAsync(std::function<void()> action) {
    if (const auto manager = Current()) manager->Start(manager->AddToPool(std::move(action)));
}

Routine KivBaseThreadManager::AddToPool(std::function<void()> action) {
    while (*numThreads >= maxThreads) AWAIT(NextFrame());
    ++*numThreads;
    // The job shares the counter, so it can still give its place back when the manager is gone.
    The<Workers>().Ask([action = std::move(action), count = numThreads] { RunAction(action, *count); });
}

void KivBaseThreadManager::RunAction(const std::function<void()>& action, std::atomic<int>& numThreads) {
    try {
        action();
    } catch (...) {}
    --numThreads;
}

void KivBaseThreadManager::QueueOnMainThread(std::function<void()> action, double time) {
    World::Get().Post([action = std::move(action), time] {                      // the next frame, which is 'delta' later
        const auto manager = Current();
        // Asked at 10 for 2 later and posted at 10.1 with a delta of 0.1, the action is due at 12.
        if (time == 0) manager->_actions.push_back(action);
        else manager->_delayed.push_back({World::Get().time.now - World::Get().time.delta + time, action});
    });
}

void KivBaseThreadManager::OnUpdate() {
    for (const auto& action : std::exchange(_actions, {})) action();
    std::vector<DelayedQueueItem> due;
    // Due items leave the list before they run, so the loop below doesn't depend on what an action
    // does to it.
    std::erase_if(_delayed, [&](const DelayedQueueItem& item) { return item.time <= World::Get().time.now + World::MOMENT && (due.push_back(item), true); });
    for (const DelayedQueueItem& item : due) item.action();
}

}

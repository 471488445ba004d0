#pragma once
#include "framework/core/base/KivBaseService.h"

namespace Kiv::Base {

/// Takes work off the main thread, and brings work back to it.
class KivBaseThreadManager : public KivBaseService<KivBaseThreadManager> {
public:
    static constexpr int maxThreads = 8;

    static Ref<KivBaseThreadManager> Current() { return Instance(); }
    /// On some other thread, soon; eight at a time. What it throws is lost.
    static void RunAsync(std::function<void()> action);
    /// In a coming frame, when this much time of the game has gone by. Callable from any thread.
    static void QueueOnMainThread(std::function<void()> action, double time = 0);

private:
    struct DelayedQueueItem { double time; std::function<void()> action; };
    void OnUpdate() override;
    Routine AddToPool(std::function<void()> action);
    /// On that other thread; gives its place back whatever happens.
    static void RunAction(const std::function<void()>& action, std::atomic<int>& numThreads);

    std::shared_ptr<std::atomic<int>> numThreads = std::make_shared<std::atomic<int>>(0);
    std::vector<std::function<void()>> _actions;
    std::vector<DelayedQueueItem> _delayed;

    BOOST_DESCRIBE_CLASS(KivBaseThreadManager, (Component), (), (), ())
};

}

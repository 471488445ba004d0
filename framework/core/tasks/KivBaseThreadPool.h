#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace Kiv::Base {

/// Threads of its owner's own, which take turns: the one that has been idle longest does the next task.
class KivBaseThreadPool {
public:
    explicit KivBaseThreadPool(int size);
    ~KivBaseThreadPool() { Dispose(); }
    /// What a task throws is lost. Throws itself once the pool is being disposed.
    void QueueTask(std::function<void()> action);
    /// Comes back when all tasks are done and the threads have ended.
    void Dispose();

private:
    void Work(std::size_t worker);

    std::mutex _lock;
    std::condition_variable _changed;
    std::deque<std::size_t> _workers;                   // the idle ones
    std::deque<std::function<void()>> _tasks;
    std::vector<std::thread> _threads;
    bool _disallowAdd = false, _disposed = false;
};

}

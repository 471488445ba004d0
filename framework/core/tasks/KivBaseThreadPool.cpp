/*
 * Runs queued tasks on a fixed set of threads behind one lock. The front of '_workers' takes the
 * next task, leaves that list while it works and rejoins at the back. Dispose lets the queue drain
 * before it ends the threads.
 */
#include "KivBaseThreadPool.h"
#include <pthread.h>
#include <stdexcept>
#include <string>

namespace Kiv::Base {

KivBaseThreadPool::KivBaseThreadPool(int size) {
    // Filled before a thread starts, since Work reads the list and the constructor holds no lock.
    for (int i = 0; i < size; ++i) _workers.push_back(std::size_t(i));
    for (int i = 0; i < size; ++i) {
        _threads.emplace_back([this, i] { Work(std::size_t(i)); });
        pthread_setname_np(_threads.back().native_handle(), ("Worker " + std::to_string(i)).c_str());
    }
}

void KivBaseThreadPool::QueueTask(std::function<void()> action) {
    const std::lock_guard guard(_lock);
    if (_disallowAdd) throw std::logic_error("This ThreadPool instance is in the process of being disposed, can't add anymore");
    _tasks.push_back(std::move(action));
    _changed.notify_all();
}

void KivBaseThreadPool::Work(std::size_t worker) {
    std::unique_lock lock(_lock);
    for (;;) {
        _changed.wait(lock, [&] { return _disposed || (!_tasks.empty() && _workers.front() == worker); });
        if (_disposed) return;
        const auto task = std::move(_tasks.front());
        _tasks.pop_front();
        _workers.pop_front();
        // Wakes all, as the next worker in turn and a waiting Dispose share one condition.
        _changed.notify_all();
        lock.unlock();
        try {
            task();
        } catch (...) {}
        lock.lock();
        _workers.push_back(worker);
        _changed.notify_all();
    }
}

void KivBaseThreadPool::Dispose() {
    {
        std::unique_lock lock(_lock);
        _disallowAdd = true;
        // Empty means taken, not finished: the joins below wait for tasks still running.
        _changed.wait(lock, [this] { return _tasks.empty(); });
        _disposed = true;
        _changed.notify_all();
    }
    for (std::thread& thread : _threads)
        if (thread.joinable()) thread.join();
}

}

/*
 * Runs queued work on threads that start with the first Ask(). Threads and Finish() both go
 * through RunOne(), which gives up the lock while the work runs and takes the newest work first.
 */
#include "Painters.h"

namespace draw {

static constexpr unsigned MOST_THREADS = 7;

Painters::~Painters() {
    {
        const std::lock_guard guard(_lock);
        // Work still waiting is dropped; work under way is completed before the joins return.
        _queue.clear();
        _isEnding = true;
    }
    _changed.notify_all();
    for (std::thread& thread : _threads) thread.join();
}

void Painters::Ask(std::function<void()> work) {
    const std::lock_guard guard(_lock);
    _queue.push_back(std::move(work));
    // Eight cores give seven threads, leaving one for the caller; an unknown count (0) gives one
    // thread.
    if (_threads.empty())
        for (unsigned i = 1; i < std::clamp(std::thread::hardware_concurrency(), 2u, MOST_THREADS + 1); ++i) _threads.emplace_back([this] { Work(); });
    _changed.notify_one();
}

bool Painters::RunOne(std::unique_lock<std::mutex>& lock) {
    if (_queue.empty()) return false;
    const auto work = std::move(_queue.back());
    _queue.pop_back();
    // Counted before unlocking, so that Finish() can't take an empty queue for the end.
    ++_busy;
    lock.unlock();
    work();
    lock.lock();
    --_busy;
    _changed.notify_all();
    return true;
}

void Painters::Finish() {
    std::unique_lock lock(_lock);
    while (RunOne(lock)) {}
    _changed.wait(lock, [this] { return _busy == 0 && _queue.empty(); });
}

void Painters::Work() {
    std::unique_lock lock(_lock);
    while (!_isEnding)
        if (!RunOne(lock)) _changed.wait(lock, [this] { return _isEnding || !_queue.empty(); });
}

}

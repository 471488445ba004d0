/*
 * Runs queued jobs on threads that start with the first Ask, and on a thread that waits in Finish.
 * Both take jobs through RunOne, which is entered and left with the lock held but lets go of it
 * for the job, so a job may call Ask itself. _busy counts jobs taken but not done, as an empty
 * queue doesn't mean that all have ended.
 */
#include "Workers.h"
#include "Log.h"

static constexpr unsigned MOST_THREADS = 7;

Workers::~Workers() {
    {
        const std::lock_guard guard(_lock);
        _queue.clear();
        _isEnding = true;
    }
    _changed.notify_all();
    for (std::thread& thread : _threads) thread.join();
}

void Workers::Ask(std::function<void()> work) {
    const std::lock_guard guard(_lock);
    _queue.push_back(std::move(work));
    // One thread fewer than the machine reports, within 1 to 7: 4 give 3, and an unknown count of
    // 0 still gives 1.
    if (_threads.empty())
        for (unsigned i = 1; i < std::clamp(std::thread::hardware_concurrency(), 2u, MOST_THREADS + 1); ++i) _threads.emplace_back([this] { Work(); });
    _changed.notify_one();
}

bool Workers::RunOne(std::unique_lock<std::mutex>& lock) {
    if (_queue.empty()) return false;
    auto work = std::move(_queue.back());
    _queue.pop_back();
    ++_busy;
    lock.unlock();
    try {
        work();
    } catch (const std::exception& problem) {
        Log::Error(problem.what());
    }
    work = nullptr;                                 // what it holds goes outside the lock
    lock.lock();
    --_busy;
    _changed.notify_all();
    return true;
}

void Workers::Finish() {
    std::unique_lock lock(_lock);
    while (RunOne(lock)) {}
    _changed.wait(lock, [this] { return _busy == 0 && _queue.empty(); });
}

void Workers::Work() {
    std::unique_lock lock(_lock);
    while (!_isEnding)
        if (!RunOne(lock)) _changed.wait(lock, [this] { return _isEnding || !_queue.empty(); });
}

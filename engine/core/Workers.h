#pragma once
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

/// Threads that work off a queue beside the game, the latest wish first. The<Workers>() are there for everybody: a headless game
/// waits for them in each frame, so that two runs are the same. Work touches no objects or assets; it leaves its result in something
/// shared and sets an atomic flag, or posts the rest to the world.
class Workers {
public:
    Workers() = default;
    Workers(const Workers&) = delete;
    /// Drops what has not begun and waits for the rest.
    ~Workers();
    /// What the work throws is logged.
    void Ask(std::function<void()> work);
    /// Helps until the queue is empty and everybody has finished.
    void Finish();

private:
    void Work();
    bool RunOne(std::unique_lock<std::mutex>& lock);

    std::mutex _lock;
    std::condition_variable _changed;
    std::vector<std::function<void()>> _queue;
    std::vector<std::thread> _threads;
    int _busy = 0;
    bool _isEnding = false;
};

#pragma once
#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace draw {

/// Threads that work off a queue beside the game.
class Painters {
public:
    ~Painters();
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

}

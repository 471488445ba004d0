#pragma once
#include "engine/core/Routine.h"
#include <string>

namespace KivCommon::Promises {

/// What the routine of a promise said went wrong.
class EnginePromiseException : public std::runtime_error {
public:
    explicit EnginePromiseException(const std::string& error) : runtime_error("An error happened while running the Engine Promise : " + error) {}
};

/// Runs the routine of a promise, and tells how it ended. What promises of every kind share.
class EnginePromiseRunner : public Tracked {
public:
    std::string Error;                                      ///< the routine leaves here what went wrong; "" is success

    /// Called once, also if it is over already.
    void OnResolve(std::function<void()> call) { Settled(RESOLVED, std::move(call)); }
    void OnReject(std::function<void(const EnginePromiseException&)> call);

protected:
    void Execute(const Routine& routine);

private:
    enum State { NEW, PENDING, RESOLVED, REJECTED };
    void Settled(State how, std::function<void()> call);
    Routine PromiseRoutine(Routine routine);

    State _state = NEW;
    std::vector<std::pair<State, std::function<void()>>> _waiting;
};

/// Work over several frames whose end others wait for. It ends when its routine has, at least one frame after it began.
template <class T = void> class EnginePromise : public EnginePromiseRunner {
public:
    T Result{};                                             ///< the routine leaves it here

    /// Throws if it was started before.
    EnginePromise& Start(const Routine& routine) {
        Execute(routine);
        return *this;
    }
    void Then(std::function<void(const T&)> call) {
        OnResolve([this, call = std::move(call)] { call(Result); });
    }
};
/// One without a result begins when it is made.
template <> class EnginePromise<void> : public EnginePromiseRunner {
public:
    explicit EnginePromise(const Routine& routine) { Execute(routine); }
    void Then(std::function<void()> call) { OnResolve(std::move(call)); }
};

}

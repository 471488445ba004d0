/*
 * Hands a promise's routine to a Task and calls the listeners once it has ended. Whether 'Error'
 * is empty at that moment decides between success and failure.
 */
#include "EnginePromise.h"
#include "Task.h"

namespace KivCommon::Promises {

void EnginePromiseRunner::Execute(const Routine& routine) {
    if (_state != NEW) throw std::logic_error("Promise was already started.");
    _state = PENDING;
    Task(PromiseRoutine(routine));
}

Routine EnginePromiseRunner::PromiseRoutine(Routine routine) {
    AWAIT(NextFrame());
    AWAIT(routine);
    // The loop reads 'end' and the list moved out of '_waiting', so it needs no member once a call
    // has destroyed the promise.
    const State end = _state = Error.empty() ? RESOLVED : REJECTED;         // a listener may end the promise
    for (const auto& [how, call] : std::exchange(_waiting, {}))
        if (how == end) call();
}

// A listener for the other outcome is dropped if the promise is already over.
void EnginePromiseRunner::Settled(State how, std::function<void()> call) {
    if (_state == how) call();
    else if (_state <= PENDING) _waiting.emplace_back(how, std::move(call));
}

void EnginePromiseRunner::OnReject(std::function<void(const EnginePromiseException&)> call) {
    Settled(REJECTED, [this, call = std::move(call)] { call(EnginePromiseException(Error)); });
}

}

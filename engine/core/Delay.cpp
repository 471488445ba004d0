/*
 * Keeps calls that come due after some time on the game's clock or the real one. After and Every
 * fill a State, and World::Keep wraps it in a shared pointer, so the caller's handle and the list
 * _delays see the same one. World::CallDelayed then runs what is due and weeds out what no longer
 * waits. An emptied call is the one mark for both finished and cancelled.
 */
#include "Weed.h"
#include "World.h"

struct Delay::State {
    Ref<Component> owner;
    bool isOwned;
    std::function<void()> call;
    Clock clock;
    double due, interval;                           // an interval below 0: once
    std::int64_t began;

    bool IsWaiting() const { return call && (!isOwned || owner); }
};

static double Now(Clock clock) { return clock == Clock::Real ? World::Get().time.real : World::Get().time.now; }

bool Delay::IsWaiting() const { return _state && _state->IsWaiting(); }
void Delay::Cancel() const { if (_state) _state->call = nullptr; }

Delay World::Keep(Delay::State state) {
    Delay delay;
    delay._state = std::make_shared<Delay::State>(std::move(state));
    if (delay.IsWaiting()) _delays.push_back(delay);
    return delay;
}

Delay After(double seconds, Ref<Component> owner, std::function<void()> call, Clock clock) {
    return World::Get().Keep({owner, true, std::move(call), clock, Now(clock) + seconds, -1, World::Get().time.frame});
}
Delay After(double seconds, std::function<void()> call, Clock clock) {
    return World::Get().Keep({nullptr, false, std::move(call), clock, Now(clock) + seconds, -1, World::Get().time.frame});
}
Delay Every(double seconds, double first, Ref<Component> owner, std::function<void()> call, Clock clock) {
    return World::Get().Keep({owner, true, std::move(call), clock, Now(clock) + first, std::max(seconds, 0.0), World::Get().time.frame});
}

void World::CallDelayed() {
    // The due ones are copied out first, since a call may ask for new delays and so change _delays
    // under the loop.
    std::vector<Delay> due;
    for (const Delay& delay : _delays)
        if (delay.IsWaiting() && delay._state->began < time.frame && delay._state->due <= Now(delay._state->clock) + World::MOMENT) due.push_back(delay);
    // Stable, so that delays due at the same moment run in the order in which they stand in
    // _delays.
    std::stable_sort(due.begin(), due.end(), [](const Delay& a, const Delay& b) { return a._state->due < b._state->due; });
    for (const Delay& delay : due) {
        Delay::State& state = *delay._state;
        if (!state.IsWaiting()) continue;                       // an earlier call cancelled it
        // A copy, because the call may cancel its own delay, which empties state.call while it
        // runs.
        const auto call = state.call;
        // Counted from the due time, not from now, so lateness does not add up: due 10, interval
        // 1, called at 10.02, next at 11.
        if (state.interval < 0) state.call = nullptr;
        else if (const double now = Now(state.clock); state.due + World::LONGEST_FRAME < now) state.due = now + state.interval;       // the game slept
        else state.due += state.interval;
        try {
            call();
        } catch (...) {
            Report(std::current_exception(), state.owner.Get());
        }
    }
    Weed(_delays, [](const Delay& delay) { return !delay.IsWaiting(); });
}

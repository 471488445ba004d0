/*
 * Runs coroutines in steps. Handles share a State, which owns the coroutine's frame. Start lists a
 * routine in World's _routines and drives it at once to its first wait; World::Advance then
 * resumes, turn by turn, those whose wait is over. Awaiting goes through Begin, which stores the
 * wait or the inner routine in the State. An exception is kept there as failure until whoever
 * drives or awaits the routine takes it.
 */
#include "Weed.h"
#include "World.h"

struct Routine::State {
    std::coroutine_handle<promise_type> frame;
    std::optional<Ref<Tracked>> owner;
    Wait wait;
    std::int64_t began = 0;
    Routine inner;
    std::exception_ptr failure;
    bool isStarted = false, isOwned = false, isOnStack = false, isStopping = false;

    ~State() { End(); }
    // Lets go of the wait and the inner routine first. The frame is set to null before it is
    // destroyed, so that destructors which come back here find nothing left to destroy.
    void End() {
        wait = {};
        inner = {};
        if (auto ended = std::exchange(frame, nullptr)) ended.destroy();
    }
};

Wait NextFrame() { return {[] { return true; }}; }
Wait EndOfFrame() { return {[] { return true; }, Wait::FRAME_END}; }
Wait Seconds(double seconds) {
    // MOMENT is taken off so that a frame which falls short of the end by a rounding error still
    // counts.
    return {[end = World::Get().time.now + seconds - World::MOMENT] { return World::Get().time.now >= end; }};
}
Wait RealSeconds(double seconds) {
    return {[end = World::Get().time.real + seconds - World::MOMENT] { return World::Get().time.real >= end; }};
}
Wait Until(std::function<bool()> predicate) { return {std::move(predicate)}; }

bool Routine::Running() const { return _state && _state->frame && !_state->isStopping && (!_state->owner || *_state->owner); }

void Routine::Stop() const {
    if (!Running()) return;
    // A coroutine may only be destroyed while suspended, so one that is running is marked, and
    // Resume ends it once it is off the stack.
    if (_state->isOnStack) _state->isStopping = true;
    else _state->End();
}

bool Routine::Step() const {
    Resume(true);
    if (auto failure = TakeFailure()) std::rethrow_exception(failure);
    return Running();
}

std::exception_ptr Routine::TakeFailure() const { return _state ? std::exchange(_state->failure, nullptr) : nullptr; }

Wait Routine::Waiting() const {
    // Over when the other routine has ended or could go on; asking does not resume it.
    return {[inner = *this] { return !inner.Running() || inner.Due(); }, Wait::ANY};
}

bool Routine::Due() const {
    const World& world = World::Get();
    const Wait& wait = _state->wait;
    // A wait tied to a turn ends only in that turn, and only in a later frame than began.
    if (wait.turn != Wait::ANY && (wait.turn != world._turn || world.time.frame <= _state->began)) return false;
    const bool wasOnStack = std::exchange(_state->isOnStack, true);     // so a stop from inside only leaves a mark
    bool over = true;
    try {
        over = wait.over();
    } catch (...) {
        _state->failure = std::current_exception();                     // whoever resumes it finds this
    }
    _state->isOnStack = wasOnStack;
    return over;
}

void Routine::Resume(bool atOnce) const {
    if (!Running() || _state->isOnStack) return;
    const auto state = _state;                      // the last handle may go meanwhile
    state->isOnStack = state->isStarted = true;
    if ((atOnce || Due()) && !state->isStopping && !state->failure) state->frame.resume();
    state->isOnStack = false;
    // Only now is the frame off the stack and may be destroyed, whether the routine was stopped,
    // failed or finished.
    if (state->isStopping || state->failure || state->frame.done()) state->End();
}

Routine Routine::promise_type::get_return_object() {
    Routine routine;
    routine._state = std::make_shared<State>();
    routine._state->frame = std::coroutine_handle<promise_type>::from_promise(*this);
    routine._state->owner = _owner;
    _state = routine._state.get();
    return routine;
}

void Routine::promise_type::unhandled_exception() { _state->failure = std::current_exception(); }

Routine::promise_type::Awaiter Routine::promise_type::Begin(const Wait& wait) {
    const World& world = World::Get();
    _state->wait = wait;
    // A wait for the frame's end may end in the frame it began in: begun in frame 10, it stores 9.
    // Begun during that very turn it stores 10 and so lasts until frame 11.
    _state->began = world.time.frame - (wait.turn == Wait::FRAME_END && world._turn != Wait::FRAME_END);
    return {_state, false};
}

Routine::promise_type::Awaiter Routine::promise_type::Begin(const Routine& other) {
    Routine inner = _state->inner = other;
    // A fresh inner routine runs to its first wait here; if it ends at once, the outer one need
    // not wait for it.
    if (inner.Running() && !inner._state->isStarted) inner.Resume(true);
    _state->wait = {[inner] {
        // An owned routine is driven by World, so only one that nobody else drives is resumed
        // here; otherwise it would be stepped twice.
        if (inner._state && !inner._state->isOwned) inner.Resume(false);
        return !inner.Running();
    }, Wait::ANY};
    return {_state, !inner.Running() && !_state->isStopping};
}

void Routine::promise_type::Awaiter::await_resume() const {
    // Passes the inner routine's failure on to the one that awaited it, and lets go of the inner
    // one.
    if (auto failure = std::exchange(state->inner, {}).TakeFailure()) std::rethrow_exception(failure);
}

// Who runs them

const Routine& Component::Start(const Routine& routine) {
    if (_gone || !_object->IsActive()) routine.Stop();
    if (!routine.Running()) return routine;
    routine._state->isOwned = _hasRoutines = true;
    // Listed before its first step, so that StopRoutines finds it even when called from inside
    // that step.
    World::Get()._routines.push_back({this, routine});
    World::Get().Drive(this, routine, true);
    return routine;
}

void Component::StopRoutines() {
    // The flag spares components without routines the search through the whole list.
    if (!std::exchange(_hasRoutines, false)) return;
    auto& all = World::Get()._routines;
    for (std::size_t i = 0; i < all.size(); ++i)    // a stop runs destructors, which may start others
        if (all[i].owner == this) all[i].routine.Stop();
}

const Routine& World::Start(const Routine& routine) {
    if (!routine.Running()) return routine;
    routine._state->isOwned = true;
    _routines.push_back({nullptr, routine});
    Drive(nullptr, routine, true);
    return routine;
}

void World::Advance(Wait::Turn turn) {
    _turn = turn;
    // The count is fixed beforehand: routines started meanwhile have had their first step. Going
    // by index holds even when the list grows and moves.
    for (std::size_t i = 0, count = _routines.size(); i < count; ++i) Drive(_routines[i].owner, _routines[i].routine, false);
    _turn = Wait::UPDATE;
    // Weeded only after the loop, since removing entries during it would shift those still to
    // come.
    Weed(_routines, [](const Running& one) { return !one.routine.Running(); });
}

// Takes the routine by value, because a step may start others and so move the list that held it.
void World::Drive(const Component* owner, Routine routine, bool atOnce) {
    routine.Resume(atOnce);
    if (auto failure = routine.TakeFailure()) Report(failure, owner);
}

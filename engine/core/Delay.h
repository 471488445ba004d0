#pragma once
#include "Event.h"
#include <functional>

class Component;

enum class Clock { Game, Real };

/// A call that is still to come. It ends with its owner, and goes on while the owner is inactive.
class Delay {
public:
    bool IsWaiting() const;
    void Cancel() const;

private:
    friend class World;
    struct State;
    std::shared_ptr<State> _state;
};

/// Calls once, never in the frame in which it was asked for.
Delay After(double seconds, Ref<Component> owner, std::function<void()> call, Clock clock = Clock::Game);
/// Calls again and again, the first time after 'first' seconds.
Delay Every(double seconds, double first, Ref<Component> owner, std::function<void()> call, Clock clock = Clock::Game);
/// The same for what belongs to nobody: it ends with the world.
Delay After(double seconds, std::function<void()> call, Clock clock = Clock::Game);

template <class T, std::derived_from<T> U>
Delay After(double seconds, U* owner, void (T::*operation)(), Clock clock = Clock::Game) {
    return After(seconds, Ref<Component>(owner), [call = Handler<>(owner, operation)] { call(); }, clock);
}
template <class T, std::derived_from<T> U>
Delay Every(double seconds, double first, U* owner, void (T::*operation)(), Clock clock = Clock::Game) {
    return Every(seconds, first, Ref<Component>(owner), [call = Handler<>(owner, operation)] { call(); }, clock);
}

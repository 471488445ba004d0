#pragma once
#include "Ref.h"
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>

/// What a routine waits for. Asked once a frame, first in the frame after the wait began.
struct Wait {
    enum Turn { UPDATE, FRAME_END, ANY };
    std::function<bool()> over;
    Turn turn = UPDATE;
};
Wait NextFrame();
/// When the picture of this frame is finished.
Wait EndOfFrame();
Wait Seconds(double seconds);
Wait RealSeconds(double seconds);
Wait Until(std::function<bool()> predicate);

/// Work that goes on over several frames: a coroutine. Copies are handles to the same work.
class [[nodiscard]] Routine {
public:
    class promise_type;

    /// Neither ended nor stopped. A member function is stopped when its object is gone, whoever runs it.
    bool Running() const;
    /// Ends it; if it is on the call stack now, it runs on to its next wait and no further.
    void Stop() const;
    /// By hand: runs to the next wait, whether or not the last one is over. False once it has ended.
    bool Step() const;
    /// By hand: over when what this routine waits for is.
    Wait Waiting() const;

private:
    friend class Component;
    friend class World;
    struct State;
    bool Due() const;
    /// Runs to the next wait, if the last one is over or need not be.
    void Resume(bool atOnce) const;
    std::exception_ptr TakeFailure() const;
    std::shared_ptr<State> _state;
};

class Routine::promise_type {
public:
    promise_type() = default;
    template <class Owner, class... Args> requires std::derived_from<std::remove_reference_t<Owner>, Tracked>     // g++ 12 deduces a reference
    promise_type(Owner& owner, const Args&...) : _owner(Ref<Tracked>(owner)) {}
    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();

    struct Awaiter {
        State* state;
        bool ready;
        bool await_ready() const noexcept { return ready; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const;
    };
    template <class Make> Awaiter await_transform(const Make& make) {
        static_assert(std::is_invocable_v<Make>, "write AWAIT(...) instead of co_await");
        return Begin(make());
    }

private:
    Awaiter Begin(const Wait& wait);
    Awaiter Begin(const Routine& other);
    std::optional<Ref<Tracked>> _owner;
    State* _state;
};

/// Waits for a Wait or a Routine: AWAIT(Seconds(1)). A fresh routine runs inside this one and ends with it; a started one is
/// only waited for. The operand is made inside a lambda, as g++ 12 frees temporaries of a co_await statement twice.
#define AWAIT(...) co_await [&] { return __VA_ARGS__; }

template <class T> concept Complete = requires { sizeof(T); };

/// A routine outlives the call that made it, so what would dangle is refused.
template <class Owner, class... Args>
struct std::coroutine_traits<Routine, Owner, Args...> {
    static_assert(Complete<std::remove_cvref_t<Owner>>, "a routine can't be a lambda, whose captures die at once: make it a function");
    static_assert((!std::is_reference_v<Args> && ...) && (!std::is_reference_v<Owner> || std::derived_from<std::remove_cvref_t<Owner>, Tracked>),
                  "take the parameters of a routine by value");
    using promise_type = Routine::promise_type;
};

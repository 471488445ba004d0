#pragma once
#include "Ref.h"
#include <array>
#include <bit>
#include <memory>
#include <utility>

struct Twins;

/// A call written in a data file: a described operation, with constants or the event's own arguments.
class DataCall {
public:
    virtual ~DataCall() = default;
    /// The call for a copied tree: constants that name a part of it name the copy's. Null when it is the same call.
    virtual std::shared_ptr<const DataCall> CopyFor(const Twins& twins) const = 0;
    /// One pointer for each argument of the event, in its own type.
    virtual void Run(Tracked& target, const void* const* arguments) const = 0;
};

/// What handlers have in common, whatever their arguments. Compiled once.
class AnyHandler {
public:
    bool operator==(const AnyHandler& other) const = default;
    const Ref<Tracked>& Target() const { return _target; }
    /// Null for a handler added by code.
    const std::shared_ptr<const DataCall>& Data() const { return _data; }
    /// The same call from data in another tree.
    AnyHandler For(Ref<Tracked> target, std::shared_ptr<const DataCall> data) const;

protected:
    template <class...> friend class Handler;
    using Operation = std::array<std::uintptr_t, 2>;            // the bits of a pointer to member
    AnyHandler(Ref<Tracked> target, Operation operation, std::shared_ptr<const DataCall> data, void (*call)());

    Ref<Tracked> _target;
    Operation _operation;
    std::shared_ptr<const DataCall> _data;
    void (*_call)();                                            // in truth void (*)(const AnyHandler&, Args...)
};

/// An operation of an object held weakly. Equal when object and operation are. A value that lists with rules of their own can keep.
template <class... Args>
class Handler : public AnyHandler {
public:
    template <std::derived_from<Tracked> T, std::derived_from<T> U>
    Handler(U* target, void (T::*operation)(Args...))
        : AnyHandler(Ref<Tracked>(target), std::bit_cast<Operation>(operation), nullptr, reinterpret_cast<void (*)()>(&Handler::CallCode<T>)) {}
    Handler(Ref<Tracked> target, std::shared_ptr<const DataCall> data)
        : AnyHandler(target, {}, std::move(data), reinterpret_cast<void (*)()>(&Handler::CallData)) {}

    void operator()(Args... args) const { Run(*this, std::forward<Args>(args)...); }
    /// Calls one that was made with these arguments.
    static void Run(const AnyHandler& handler, Args... args) {
        if (handler._target) reinterpret_cast<void (*)(const AnyHandler&, Args...)>(handler._call)(handler, std::forward<Args>(args)...);
    }

private:
    template <class T> static void CallCode(const AnyHandler& self, Args... args) {
        auto operation = std::bit_cast<void (T::*)(Args...)>(self._operation);
        (static_cast<T&>(*self._target).*operation)(std::forward<Args>(args)...);
    }
    static void CallData(const AnyHandler& self, Args... args) {
        const void* const all[] = {static_cast<const void*>(&args)..., nullptr};
        self._data->Run(*self._target, all);
    }
};

/// What events have in common: the list of handlers. Compiled once.
class AnyEvent {
public:
    using Handlers = std::vector<AnyHandler>;

    void Clear() { _handlers.reset(); }
    const Handlers& All() const;
    /// Adds a handler that this event had, or its original.
    void AddAgain(AnyHandler handler) { Insert(std::move(handler)); }

protected:
    void Insert(AnyHandler handler);
    void Erase(const AnyHandler& handler);

    std::shared_ptr<Handlers> _handlers;

private:
    /// The list, copied first if a raise is reading it; handlers of things long gone are dropped.
    Handlers& Edit();
};

/// Calls its handlers in the order they were added. A raise works on the list as it was when it began, so anything may happen
/// inside a handler.
template <class... Args>
class Event : public AnyEvent {
public:
    template <class T, class U> void Add(U* target, void (T::*operation)(Args...)) { Insert(Handler<Args...>(target, operation)); }
    template <class T, class U> void Remove(U* target, void (T::*operation)(Args...)) { Erase(Handler<Args...>(target, operation)); }

    void Add(Handler<Args...> handler) { Insert(std::move(handler)); }
    /// Takes away the one added last.
    void Remove(const Handler<Args...>& handler) { Erase(handler); }
    void operator()(Args... args) const {
        if (const auto all = _handlers)
            for (const auto& handler : *all) Handler<Args...>::Run(handler, args...);
    }
};

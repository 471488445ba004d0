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

/// An operation of an object held weakly. Equal when object and operation are. A value that lists with rules of their own can keep.
template <class... Args>
class Handler {
public:
    template <std::derived_from<Tracked> T, std::derived_from<T> U>
    Handler(U* target, void (T::*operation)(Args...))
        : _target(target), _operation(std::bit_cast<Operation>(operation)), _call([](const Handler& self, Args... args) {
              auto operation = std::bit_cast<void (T::*)(Args...)>(self._operation);
              (static_cast<T&>(*self._target).*operation)(std::forward<Args>(args)...);
          }) {}
    Handler(Ref<Tracked> target, std::shared_ptr<const DataCall> data)
        : _target(target), _data(std::move(data)), _call([](const Handler& self, Args... args) {
              const void* const all[] = {static_cast<const void*>(&args)..., nullptr};
              self._data->Run(*self._target, all);
          }) {}

    void operator()(Args... args) const { if (_target) _call(*this, std::forward<Args>(args)...); }
    bool operator==(const Handler& other) const {
        return _target == other._target && _operation == other._operation && _call == other._call && _data == other._data;
    }
    const Ref<Tracked>& Target() const { return _target; }
    /// Null for a handler added by code.
    const std::shared_ptr<const DataCall>& Data() const { return _data; }

private:
    using Operation = std::array<std::uintptr_t, 2>;            // the bits of a pointer to member
    Ref<Tracked> _target;
    Operation _operation{};
    std::shared_ptr<const DataCall> _data;
    void (*_call)(const Handler&, Args...);
};

/// Calls its handlers in the order they were added. A raise works on the list as it was when it began, so anything may happen
/// inside a handler.
template <class... Args>
class Event {
public:
    using Handlers = std::vector<Handler<Args...>>;

    template <class T, class U> void Add(U* target, void (T::*operation)(Args...)) { Add(Handler<Args...>(target, operation)); }
    template <class T, class U> void Remove(U* target, void (T::*operation)(Args...)) { Remove(Handler<Args...>(target, operation)); }

    void Add(Handler<Args...> handler) { Edit().push_back(std::move(handler)); }
    /// Takes away the one added last.
    void Remove(const Handler<Args...>& handler) {
        Handlers& all = Edit();
        for (auto at = all.end(); at != all.begin();)
            if (*--at == handler) { all.erase(at); return; }
    }
    void Clear() { _handlers.reset(); }
    void operator()(Args... args) const {
        if (const auto all = _handlers)
            for (const auto& handler : *all) handler(args...);
    }
    const Handlers& All() const { static const Handlers NONE; return _handlers ? *_handlers : NONE; }

private:
    /// The list, copied first if a raise is reading it; handlers of things long gone are dropped.
    Handlers& Edit() {
        _handlers = !_handlers ? std::make_shared<Handlers>() : _handlers.use_count() > 1 ? std::make_shared<Handlers>(*_handlers) : _handlers;
        std::erase_if(*_handlers, [](const auto& handler) { return !handler.Target(); });
        return *_handlers;
    }
    std::shared_ptr<Handlers> _handlers;
};

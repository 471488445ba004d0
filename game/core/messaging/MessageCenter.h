#pragma once
#include "MessageID.h"
#include "engine/core/World.h"

namespace KivoWorld::Core::Messaging {

/// Whom a message is for. Components of the house characters listen with their actor's id.
struct MessageReceiverID {
    int value = -1;
    static const MessageReceiverID UNLINKED, DES_MESSAGE, MINIGAME_TANGRAM, JOB;
    bool operator==(const MessageReceiverID&) const = default;
};
inline constexpr MessageReceiverID MessageReceiverID::UNLINKED{-1};
inline constexpr MessageReceiverID MessageReceiverID::DES_MESSAGE{10000};
inline constexpr MessageReceiverID MessageReceiverID::MINIGAME_TANGRAM{20000};
inline constexpr MessageReceiverID MessageReceiverID::JOB{30000};

template <class T> concept Argument = !std::is_same_v<std::remove_cvref_t<T>, MessageReceiverID>;

/// Carries messages between components that don't know each other. Listeners are called at once, the one added last first. What a handler
/// adds waits for the next message; what it takes away is not called any more. Listeners are held weakly. A message for -1 reaches all; one
/// for another id only the listeners with exactly that id. What a handler throws ends the dispatch and reaches the sender.
class MessageCenter {
public:
    static MessageCenter& Instance() { return The<MessageCenter>(); }

    /// Twice the same is called twice. Throws when the message carries other values than the operation takes.
    template <class T, std::derived_from<T> U, class... Args>
    void AddEventListener(MessageID msgId, U* target, void (T::*action)(Args...), MessageReceiverID id = {}) {
        Add(msgId, std::make_shared<Typed<Args...>>(Handler<Args...>(target, action), id));
    }
    /// Stands at the end of the list, and one earlier equal entry is gone.
    template <class T, std::derived_from<T> U, class... Args>
    void AddUniqueEventListener(MessageID msgId, U* target, void (T::*action)(Args...), MessageReceiverID id = {}) {
        RemoveEventListener(msgId, target, action, id);
        AddEventListener(msgId, target, action, id);
    }
    /// The oldest equal entry, added with the same id.
    template <class T, std::derived_from<T> U, class... Args>
    void RemoveEventListener(MessageID msgId, U* target, void (T::*action)(Args...), MessageReceiverID id = {}) {
        Remove(msgId, Typed<Args...>(Handler<Args...>(target, action), id));
    }

    /// The same for functions of no object, which never go away.
    template <class... Args> void AddEventListener(MessageID msgId, void (*action)(Args...), MessageReceiverID id = {}) {
        AddEventListener(msgId, &Free<Args...>::Of(action), &Free<Args...>::Call, id);
    }
    template <class... Args> void AddUniqueEventListener(MessageID msgId, void (*action)(Args...), MessageReceiverID id = {}) {
        AddUniqueEventListener(msgId, &Free<Args...>::Of(action), &Free<Args...>::Call, id);
    }
    template <class... Args> void RemoveEventListener(MessageID msgId, void (*action)(Args...), MessageReceiverID id = {}) {
        RemoveEventListener(msgId, &Free<Args...>::Of(action), &Free<Args...>::Call, id);
    }

    void TriggerEvent(MessageID msgId, MessageReceiverID id = {}) { Trigger(msgId, {}, id); }
    template <Argument T1> void TriggerEvent(MessageID msgId, const T1& first, MessageReceiverID id = {}) {
        const Given given[] = {GivenOf(first)};
        Trigger(msgId, given, id);
    }
    template <Argument T1, Argument T2> void TriggerEvent(MessageID msgId, const T1& first, const T2& second, MessageReceiverID id = {}) {
        const Given given[] = {GivenOf(first), GivenOf(second)};
        Trigger(msgId, given, id);
    }
    bool HasListeners(MessageID msgId) const { return _listeners.contains(msgId); }

private:
    /// A value on its way: references also fit listeners that take a base or a derived class.
    struct Given {
        const void* value;
        const std::type_info* type;
        std::optional<Ref<Tracked>> thing;
    };
    struct LinkedWeakDelegateReference {
        MessageReceiverID Id;
        explicit LinkedWeakDelegateReference(MessageReceiverID id) : Id(id) {}
        virtual ~LinkedWeakDelegateReference() = default;
        virtual bool IsDead() const = 0;
        virtual bool Equals(const LinkedWeakDelegateReference& other) const = 0;
        /// False when the values don't fit.
        virtual bool Invoke(std::span<const Given> given) const = 0;
        virtual std::string Takes() const = 0;
    };
    using Entry = std::shared_ptr<const LinkedWeakDelegateReference>;

    template <class T> struct IsRef : std::false_type {};
    template <class T> struct IsRef<Ref<T>> : std::true_type {};

    template <class T> static Given GivenOf(const T& value) {
        if constexpr (std::is_null_pointer_v<T>) return {nullptr, &typeid(T), Ref<Tracked>()};
        else if constexpr (std::is_pointer_v<T>) return {nullptr, &typeid(T), Ref<Tracked>(dynamic_cast<Tracked*>(value))};
        else if constexpr (IsRef<T>::value) return {&value, &typeid(T), Ref<Tracked>(dynamic_cast<Tracked*>(value.Get()))};
        else return {&value, &typeid(T), std::nullopt};
    }
    /// The value as a listener's parameter; nothing when it does not fit.
    template <class T> static std::optional<T> As(const Given& given) {
        if (given.value && *given.type == typeid(T)) return *static_cast<const T*>(given.value);
        if constexpr (IsRef<T>::value)
            if (given.thing) {
                const Ref<Tracked>& thing = *given.thing;
                if (!thing) return T();
                if (auto* fitting = dynamic_cast<decltype(T().Get())>(thing.Get())) return T(fitting, *thing);
            }
        return std::nullopt;
    }

    template <class... Args> struct Typed final : LinkedWeakDelegateReference {
        Handler<Args...> handler;
        Typed(Handler<Args...> handler, MessageReceiverID id) : LinkedWeakDelegateReference(id), handler(std::move(handler)) {}
        bool IsDead() const override { return !handler.Target(); }
        bool Equals(const LinkedWeakDelegateReference& other) const override {
            const auto* same = dynamic_cast<const Typed*>(&other);
            return same && Id == same->Id && handler == same->handler;
        }
        bool Invoke([[maybe_unused]] std::span<const Given> given) const override {
            if (given.size() != sizeof...(Args)) return false;
            return [&]<std::size_t... I>(std::index_sequence<I...>) {
                std::tuple<std::optional<std::remove_cvref_t<Args>>...> values{As<std::remove_cvref_t<Args>>(given[I])...};
                if (!(std::get<I>(values) && ...)) return false;
                handler(*std::get<I>(values)...);
                return true;
            }(std::index_sequence_for<Args...>());
        }
        std::string Takes() const override { return Names({&typeid(std::remove_cvref_t<Args>)...}); }
    };

    /// Stands for a function among the listeners.
    template <class... Args> struct Free : Tracked {
        void (*function)(Args...) = nullptr;
        void Call(Args... args) { function(std::forward<Args>(args)...); }
        static Free& Of(void (*function)(Args...)) {
            Free& one = The<std::map<void (*)(Args...), Free>>()[function];
            one.function = function;
            return one;
        }
    };

    static std::string Names(std::initializer_list<const std::type_info*> types);
    void Add(MessageID msgId, Entry entry);
    void Remove(MessageID msgId, const LinkedWeakDelegateReference& like);
    void Trigger(MessageID msgId, std::span<const Given> given, MessageReceiverID id);

    std::map<MessageID, std::vector<Entry>> _listeners;
};

}

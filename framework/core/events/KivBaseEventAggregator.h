#pragma once
#include "engine/core/World.h"

namespace Kiv::Base::EventAggregator {

/// Where framework modules meet that don't know each other: one object for each class of event.
class KivBaseEventAggregator {
public:
    template <class T> static T& GetEvent() { return The<T>(); }
};
template <class E> E& On() { return KivBaseEventAggregator::GetEvent<E>(); }

/// The base of all framework events. Publishing calls the subscriber that came last first; one that comes or goes meanwhile is not
/// called. With two values or more the same subscriber may stand in the list several times, otherwise once, where it came last.
template <class... Args> class KivBaseEventBase {
public:
    using EventAction = Handler<Args...>;

    template <class T, class U> void Subscribe(U* target, void (T::*operation)(Args...)) { Subscribe(EventAction(target, operation)); }
    template <class T, class U> void Unsubscribe(U* target, void (T::*operation)(Args...)) { Unsubscribe(EventAction(target, operation)); }

    void Subscribe(const EventAction& action) {
        if (sizeof...(Args) < 2) Unsubscribe(action);
        std::erase_if(subscriptions, [](const EventAction& one) { return !one.Target(); });
        subscriptions.push_back(action);
    }
    void Unsubscribe(const EventAction& action) {
        const auto found = std::ranges::find(subscriptions, action);
        if (found != subscriptions.end()) subscriptions.erase(found);
    }
    void Publish(Args... args) const {
        const std::vector<EventAction> all = subscriptions;
        for (std::size_t i = all.size(); i-- > 0;)
            if (std::ranges::find(subscriptions, all[i]) != subscriptions.end()) all[i](args...);
    }

private:
    std::vector<EventAction> subscriptions;
};

}

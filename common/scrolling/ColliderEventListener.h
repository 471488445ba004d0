/*
 * Makes the contact callbacks of a component into public events, so that other objects can follow
 * them without being components of the same object. Enter, exit and stay each have a pair of
 * events, and Tell picks one of the pair.
 */
#pragma once
#include "engine/core/Component.h"

class Collider;

namespace KivCommon {

/// Tells others of what its object touches.
class ColliderEventListener : public Component {
public:
    // Listeners get a reference to the caller's contact, not a copy of their own.
    Event<const Contact&> CollisionEnterEvent, CollisionExitEvent, CollisionStayEvent;
    /// With the other collider, when one of the two lets things through.
    Event<Ref<Collider>> TriggerEnterEvent, TriggerExitEvent, TriggerStayEvent;

private:
    void OnContactEnter(const Contact& contact) override { Tell(contact, CollisionEnterEvent, TriggerEnterEvent); }
    void OnContactExit(const Contact& contact) override { Tell(contact, CollisionExitEvent, TriggerExitEvent); }
    void OnContactStay(const Contact& contact) override { Tell(contact, CollisionStayEvent, TriggerStayEvent); }
    // Static, as it uses nothing but its arguments; a contact never raises both events.
    static void Tell(const Contact& contact, const Event<const Contact&>& collision, const Event<Ref<Collider>>& trigger);

    BOOST_DESCRIBE_CLASS(ColliderEventListener, (Component),
        (CollisionEnterEvent, CollisionExitEvent, CollisionStayEvent, TriggerEnterEvent, TriggerExitEvent, TriggerStayEvent), (), ())
};

}

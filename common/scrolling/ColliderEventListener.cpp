/*
 * Passes a contact on to one of the two events it is given: a trigger with the other collider, or
 * a collision with the whole contact.
 */
#include "ColliderEventListener.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"

namespace KivCommon {

COMPONENT(ColliderEventListener);

void ColliderEventListener::Tell(const Contact& contact, const Event<const Contact&>& collision, const Event<Ref<Collider>>& trigger) {
    if (contact.isTrigger) trigger(contact.other);
    else collision(contact);
}

}

/*
 * Signs the body on and off with the physics world, forgets its motion when disabled, and works
 * out its mass.
 */
#include "RigidBody.h"
#include "PhysicsWorld.h"
#include "engine/data/Describe.h"

COMPONENT(RigidBody);

void RigidBody::OnEnable() { The<PhysicsWorld>().Add(*this); }

void RigidBody::OnDisable() {
    The<PhysicsWorld>().Remove(*this);
    velocity = _force = Vec2(0);
    spin = 0;
    _goal.reset();
}

float RigidBody::Mass() const {
    if (mass > 0) return mass;
    float sum = 0;
    // Solid colliders below that belong to another body are left to that one; without any the mass
    // is 1.
    for (const auto& collider : Object().GetAllBelow<Collider>())
        if (!collider->isTrigger && collider->IsAwake() && collider->Body().Get() == this) sum += collider->Mass();
    return sum > 0 ? sum : 1;
}

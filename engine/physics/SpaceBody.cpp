/*
 * Flies and turns an object by its own velocity and spin in each physics step; gravity is added
 * first, so it already counts in the same step's move.
 */
#include "SpaceBody.h"
#include "PhysicsWorld.h"
#include "engine/data/Describe.h"

COMPONENT(SpaceBody, 1000);                 // after all that gives it a velocity

void SpaceBody::OnPhysicsStep() {
    const float passed = float(World::Get().time.delta);
    if (hasGravity) velocity += Vec3(The<PhysicsWorld>().gravity, 0) * passed;
    if (velocity != Vec3(0)) Object().SetWorldPosition(Object().WorldPosition() + velocity * passed);
    const float speed = length(spin);
    // A spin of 14 with a top of 7 is halved in the field itself.
    if (speed > topSpin) spin *= topSpin / speed;
    if (speed > 0) Object().SetWorldRotation(glm::angleAxis(std::min(speed, topSpin) * passed, spin / length(spin)) * Object().WorldRotation());
}

#pragma once
#include "engine/core/SceneObject.h"

/// A body in space: it flies on, turns and falls, but hits nothing.
class SpaceBody : public Component {
public:
    Vec3 velocity{0};                       ///< units a second
    Vec3 spin{0};                           ///< radians a second, about the three axes of the world
    bool hasGravity = true;
    float topSpin = 7;                      ///< it turns no faster

private:
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(SpaceBody, (Component), (velocity, spin, hasGravity, topSpin), (), ())
};

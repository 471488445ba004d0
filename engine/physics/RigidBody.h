#pragma once
#include "engine/core/SceneObject.h"
#include <optional>

enum class BodyType { Static, Kinematic, Dynamic };
BOOST_DESCRIBE_ENUM(BodyType, Static, Kinematic, Dynamic)

/// Lets its object, with all colliders on it and below, fall, bounce and be pushed. The fields are read before each physics step;
/// place, velocity and spin are written after it. An object that is moved by anything else stays where it was put and keeps its velocity.
class RigidBody : public Component {
public:
    BodyType type = BodyType::Dynamic;      ///< kinematic: moves as told, through everything, and pushes what it meets
    Vec2 velocity{0};                       ///< units a second, in the world
    float spin = 0;                         ///< radians a second, counter-clockwise
    float gravityScale = 1;
    float mass = 0;                         ///< 0: by the area and density of its solid colliders
    float drag = 0, spinDrag = 0;
    bool isUpright = false;                 ///< bumps don't turn it

    /// What it weighs: never 0.
    float Mass() const;
    /// A force that lasts for the next step.
    void Push(Vec2 force) { _force += force; }
    /// Changes the velocity at once.
    void Kick(Vec2 impulse) { velocity += impulse / Mass(); }
    /// Kinematic: gets there in the next step, and hits what is on the way, as a bat does. The angle is one of the world, in degrees.
    void SweepTo(Vec2 position, float angle) { _goal = {position, angle}; }

private:
    friend class Solver;
    struct Goal { Vec2 position; float angle; };
    void OnEnable() override;
    void OnDisable() override;

    Vec2 _force{0};
    std::optional<Goal> _goal;

    BOOST_DESCRIBE_CLASS(RigidBody, (Component), (type, velocity, spin, gravityScale, mass, drag, spinDrag, isUpright), (), ())
};

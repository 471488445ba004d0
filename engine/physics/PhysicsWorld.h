#pragma once
#include "Collider.h"
#include "engine/core/World.h"

class RigidBody;

struct RayHit {
    Ref<Collider> collider;
    float distance = 0;
    Vec2 point{0}, normal{0};
};

/// Answers what lies where, moves the bodies and tells who touches whom: The<PhysicsWorld>(). To it a unit is a metre, so things that
/// fall and roll are best between 0.1 and 10 units big.
///
/// Queries see triggers too, and every place as it is at this moment, also while time stands still. Hits come by distance, then the
/// one nearer to the viewer first, then the last in the scene, which is drawn over the others unless an 'order' says otherwise. What does
/// not fit into the buffer is left out. The result is their number.
class PhysicsWorld {
public:
    /// All layers but "Ignore Raycast".
    static constexpr Layers USUAL{~(1u << 2)};

    /// While one of these lives, queries take the places as they were when it began: for many in a row while nothing moves.
    class Still {
    public:
        Still();
        ~Still();
        Still(const Still&) = delete;
    };

    Vec2 gravity{0, -9.81f};                ///< units a second, each second

    PhysicsWorld();
    ~PhysicsWorld();

    /// Without a direction it asks for what contains the point, and so do rays of cameras that look straight ahead.
    int Raycast(Vec2 from, Vec2 direction, float distance, std::span<RayHit> into, Layers layers = USUAL);
    /// The same for a ball: the distance is that of its middle, the point lies on what it hits.
    int CircleCast(Vec2 from, float radius, Vec2 direction, float distance, std::span<RayHit> into, Layers layers = USUAL);
    int AtPoint(Vec2 point, std::span<Ref<Collider>> into, Layers layers = USUAL);
    /// What touches or covers the collider, the older ones first.
    int Overlapping(const Collider& collider, std::span<Ref<Collider>> into, Layers layers = {});

    /// At first all layers meet but those that the project keeps apart.
    void SetLayersMeet(Layer a, Layer b, bool doMeet);

    /// Places the bodies, moves them, writes their places back and tells the contacts. Runs in every physics step.
    void Step(float seconds);
    /// Tells the contacts that ended since. Runs after each step and before the destroyed are gone.
    void DeliverExits();

private:
    friend class Collider;
    friend class RigidBody;
    struct Inside;
    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Refresh(Collider& collider);
    void Add(RigidBody& body);
    void Remove(RigidBody& body);

    std::unique_ptr<Inside> _inside;
};

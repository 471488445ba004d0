#pragma once
#include "Collider.h"
#include "Places.h"
#include <box2d/box2d.h>

class RigidBody;

/// What the physics world knows of a collider that is on.
struct Member {
    explicit Member(Collider& collider) : collider(collider) {}
    const std::vector<Convex>& Pieces() const { return collider._pieces; }
    std::uint64_t Age() const { return collider._age; }

    Collider& collider;
    int place = -1;
    int leaf = -1;                              // in the search tree, while it has any size
    Box bounds;                                 // of its pieces
    bool isNew = true;                          // to the search tree
    bool isNewToSolver = true;
    bool isNewToOthers = true;                  // who touches it is not known yet, or no longer
    bool wasTrigger = false;                    // when that was found out,
    int wasOnLayer = 0;

    // Only solid ones exist for the solver.
    b2Body* ground = nullptr;                   // a body of its own while none carries it
    b2Body* on = nullptr;                       // what its fixtures were built on,
    Affine frame;                               // how they lay on it,
    float density = 0, friction = 0, bounce = 0;
    int layer = 0;
    std::vector<b2Fixture*> fixtures;
};

/// What it knows of a body that is on.
struct Mover {
    RigidBody* body;
    b2Body* box;
    int place = -1;
    Vec2 at{0};                                 // where the object was when the solver last heard of it
    float turn = 0;
    Vec2 before{0};                             // the velocity that it came into the step with
    float mass = 0;                             // 0: to be weighed
};

/// Moves bodies with Box2D. That has its own copy of all that is solid; transforms stay the truth.
class Solver : b2ContactFilter {
public:
    explicit Solver(const std::array<std::uint32_t, 32>& meeting);

    void Add(RigidBody& body);
    void Remove(RigidBody& body);
    void Remove(Member& member);
    const auto& Movers() const { return _movers; }

    void Step(float seconds, Vec2 gravity, Places& places, std::span<const std::unique_ptr<Member>> members);
    /// After a step: puts an object where its body went.
    void Return(Places& places, Places::Place& place) const;
    /// When all places are compared again.
    void Settle(Places& places);
    /// Pairs that touched within the step, even if only for a moment.
    template <class Visit> void EachContact(const Visit& visit) {
        for (const b2Contact* contact = _world.GetContactList(); contact; contact = contact->GetNext()) {
            if (!contact->IsTouching()) continue;
            b2WorldManifold manifold;
            contact->GetWorldManifold(&manifold);
            visit(Owner(contact->GetFixtureA()), Owner(contact->GetFixtureB()), Vec2(manifold.points[0].x, manifold.points[0].y));
        }
    }

private:
    static Member& Owner(const b2Fixture* fixture);
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
    void Place(b2Body& box, Vec2 at, float turn);
    void Prepare(Mover& mover, const Places::Place& place, float seconds);
    void Prepare(Member& member, Places& places);
    void Build(Member& member, b2Body& box, const Affine& base);
    void DropFixtures(Member& member);
    void Weigh(Mover& mover);

    b2World _world{{0, 0}};
    const std::array<std::uint32_t, 32>& _meeting;
    std::vector<std::unique_ptr<Mover>> _movers;
};

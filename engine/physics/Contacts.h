#pragma once
#include "Contact.h"

/// Two colliders that touch, the older one first.
struct Pair {
    Collider *a, *b;
    std::uint64_t ageOfA, ageOfB;
    bool isTrigger;
    Vec2 point{0};
    float speed = 0;
    bool isTold = false;
    auto Key() const { return std::tuple(ageOfA, ageOfB, isTrigger); }
};

/// Compares who touches whom with the step before, and tells both sides. Handlers may do anything.
class Contacts {
public:
    /// The pairs of this step, each once, sorted by their keys.
    void Update(std::vector<Pair> now);
    /// The collider is off: its contacts end.
    void Forget(const Collider& collider);
    void DeliverExits();

private:
    void Tell(const std::vector<Pair>& pairs, void (Component::*hook)(const Contact&));

    std::vector<Pair> _pairs, _exits;
};

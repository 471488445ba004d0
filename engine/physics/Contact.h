#pragma once
#include "Collider.h"

/// Two colliders that touch, as one side sees it. Told to the object of the collider and to that of the body that carries it.
struct Contact {
    Collider& own;
    Collider& other;
    bool isTrigger;                         ///< one of the two is a trigger: they went into each other, not against
    Vec2 point;
    float speed;                            ///< how fast their bodies came together when they first touched
};

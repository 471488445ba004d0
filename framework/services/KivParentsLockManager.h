#pragma once
#include "engine/core/World.h"

/// The check for an adult in front of everything meant for parents.
class KivParentsLockManager : public Component {
public:
    /// Whether it is on the screen: then the game's buttons refuse presses, and others leave the back key to it.
    static bool IsActiveAndVisible() { return bool(World::Get().First<KivParentsLockManager>()); }

    BOOST_DESCRIBE_CLASS(KivParentsLockManager, (Component), (), (), ())
};

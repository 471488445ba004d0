#pragma once
#include "Singleton.h"

namespace KivoWorld::Core::Base {

/// Keeps used copies of templates asleep, so that short-lived things need not be made anew.
class SceneObjectPool : public ComponentSingleton<SceneObjectPool> {
public:
    /// A copy; one that was released before comes back inactive, and below the pool's own object: place it, then wake it.
    Ref<SceneObject> Obtain(SceneObject& source);
    void Release(SceneObject& clone);
    /// Forgets the sleeping copies; those in use stay.
    void DestroyPool(SceneObject& source);

private:
    std::map<const SceneObject*, std::vector<Ref<SceneObject>>> _pool;

    BOOST_DESCRIBE_CLASS(SceneObjectPool, (Component), (), (), ())
};

/// Marks a copy that the pool made.
class PoolItem : public Component {
public:
    Ref<SceneObject> Source;
    bool IsReleased = false;

    BOOST_DESCRIBE_CLASS(PoolItem, (Component), (), (), ())
};

}

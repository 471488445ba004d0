#pragma once
#include "engine/physics/Collider.h"
#include "game/playables/blocks/Invokable.h"

namespace KivoWorld::Playables {

/// Shows a child who has stopped playing what to do. The game tells it the hints of the moment; the first that still holds is shown.
class HintSystem : public Invokable {
public:
    /// That of the running level; null if there is none.
    static Ref<HintSystem> Instance() { return _instance; }

    /// From the piece to a thing, or to a place.
    void AddHintDrag(SceneObject& slotTransform, Collider& objectCollider, float zOffset);
    void AddHintDrag(Vec3 slotPos, Collider& objectCollider, float zOffset);
    void ClearHints();

private:
    static inline Ref<HintSystem> _instance;

    BOOST_DESCRIBE_CLASS(HintSystem, (Invokable), (ClearHints), (), ())
};

}

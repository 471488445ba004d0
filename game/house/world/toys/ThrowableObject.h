#pragma once
#include "engine/physics/RigidBody.h"
#include "game/house/world/camera/ICameraBlocker.h"
#include "game/house/world/items/DraggableBase.h"
#include "game/presentation/sound/SoundTriggers.h"

namespace KivoWorld::House {

class CameraController;

/// Flies, falls and bounces when it is let go. The areas that it was held over, or that it hits, may take it.
class ThrowableObject : public DraggableBase, public ICameraBlocker {
public:
    static constexpr float MINIMUM_VELOCITY_FOR_HIT_SOUND = 2;

    /// Whether the area has taken it.
    virtual bool TryTriggerArea(Interaction::ActionArea& area, Vec2 position);
    /// It no longer falls nor bumps, until it is picked up again.
    void RemoveGravityForce();
    void Fall();

protected:
    // Call these first when you override them.
    void OnCreate() override;
    void OnDisable() override;
    void OnDragStart(KivCommon::KivDrag& drag) override;
    Areas OnDragging(KivCommon::KivDrag& drag) override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;
    Ref<KivPlane> FindDragPlane() override;

private:
    void OnContactEnter(const Contact& contact) override;
    void LetGo();

    Presentation::SoundInfoReference _hitSound;
    Ref<RigidBody> _rigidbody2D;
    float _dragStartGravity = 0, _dragEndGravity = 3;
    Areas _actionAreasToActivate;                   // those that it is over
    Ref<CameraController> _camController;

    BOOST_DESCRIBE_CLASS(ThrowableObject, (DraggableBase), (), (), (_hitSound, _rigidbody2D, _dragStartGravity, _dragEndGravity))
};

}

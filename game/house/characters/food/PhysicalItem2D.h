#pragma once
#include "engine/physics/RigidBody.h"
#include "game/house/world/items/DraggableItem.h"

namespace KivoWorld::House {

/// Falls and bumps by itself. It hangs in the air until somebody makes its body dynamic, is light and upright in the hand, and lies on no
/// area.
class PhysicalItem2D : public DraggableItem {
public:
    const Ref<RigidBody>& ItemRigidbody2D() const { return _rigidbody2D; }
    void ResetRigidbodyType(BodyType type);
    // From now on, also after it was in the hand.
    void ResetGravity(float scale) { _rigidbody2D->gravityScale = _cachedGravityScale = scale; }
    void ResetMass(float mass) { _rigidbody2D->mass = _cachedMass = mass; }
    void ResetLinearDrag(float drag) { _rigidbody2D->drag = _cachedLinearDrag = drag; }
    void ResetAngularDrag(float drag) { _rigidbody2D->spinDrag = _cachedAngularDrag = drag; }
    void ResetConstraints(bool isUpright) { _rigidbody2D->isUpright = _cachedConstraints = isUpright; }
    void ToggleDraggable(bool isOn) { _collider2D->SetEnabled(isOn); }
    void TryToAttach(const IsIgnored&, std::optional<Vec2>, bool) override {}

protected:
    void OnCreate() override;
    void OnDragStart(KivCommon::KivDrag& drag) override;
    void OnDragEnd(KivCommon::KivDrag& drag) override;

private:
    Ref<RigidBody> _rigidbody2D;
    Ref<Collider> _collider2D;

    float _cachedMass = 0, _cachedLinearDrag = 0, _cachedAngularDrag = 0, _cachedGravityScale = 1;
    bool _cachedConstraints = false;                // upright

    BOOST_DESCRIBE_CLASS(PhysicalItem2D, (DraggableItem), (ResetRigidbodyType, ResetGravity, ResetMass, ResetLinearDrag, ResetAngularDrag, ResetConstraints, ToggleDraggable),
        (), (_rigidbody2D, _collider2D))
};

}

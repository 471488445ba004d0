/*
 * Lets a draggable item move by physics. OnCreate notes the body's own settings and then makes it
 * kinematic; a drag replaces some of them and its end puts them back. The Reset methods in the
 * header write to the body and the notes alike, so their changes outlast a drag.
 */
#include "PhysicalItem2D.h"
#include "engine/data/Describe.h"
#include "game/house/world/areas/ActionArea.h"

namespace KivoWorld::House {

COMPONENT(PhysicalItem2D);

static constexpr float MASS_IN_HAND = 0.1f;

void PhysicalItem2D::OnCreate() {
    DraggableItem::OnCreate();
    if (!_rigidbody2D) _rigidbody2D = Object().GetBelow<RigidBody>();
    // Later methods use body and collider unchecked, so a missing one stops the creation here.
    if (!_rigidbody2D) throw std::runtime_error("There is no 2D rigid body on " + Object().name + " or below it.");
    if (!_collider2D) _collider2D = Object().GetBelow<Collider>();
    if (!_collider2D) throw std::runtime_error("There is no 2D collider on " + Object().name + " or below it.");
    _cachedMass = _rigidbody2D->mass;
    _cachedLinearDrag = _rigidbody2D->drag;
    _cachedAngularDrag = _rigidbody2D->spinDrag;
    _cachedGravityScale = _rigidbody2D->gravityScale;
    _cachedConstraints = _rigidbody2D->isUpright;
    _rigidbody2D->type = BodyType::Kinematic;
}

void PhysicalItem2D::ResetRigidbodyType(BodyType type) {
    if (!_rigidbody2D) return;
    _rigidbody2D->type = type;
    // Only a dynamic body gets the noted values written back; for other types the switch is all.
    if (type != BodyType::Dynamic) return;
    _rigidbody2D->mass = _cachedMass;
    _rigidbody2D->drag = _cachedLinearDrag;
    _rigidbody2D->spinDrag = _cachedAngularDrag;
    _rigidbody2D->gravityScale = _cachedGravityScale;
}

void PhysicalItem2D::OnDragStart(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragStart(drag);
    SetSortingLayerValueAndOrder(Depth::FRONT, LayerName::FrontObject, GetSortingOrder());
    // Straightened before isUpright is set, so that it is held straight and not at its last angle.
    Object().rotation = 0;
    _rigidbody2D->gravityScale = 0;
    _rigidbody2D->isUpright = true;
    _rigidbody2D->mass = MASS_IN_HAND;
}

void PhysicalItem2D::OnDragEnd(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragEnd(drag);
    // Both drags are left out, because OnDragStart does not touch them.
    _rigidbody2D->gravityScale = _cachedGravityScale;
    _rigidbody2D->isUpright = _cachedConstraints;
    _rigidbody2D->mass = _cachedMass;
}

}

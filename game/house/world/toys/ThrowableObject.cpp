/*
 * Lets a toy be dragged, then hands it to physics or to an area that accepts it. While it is held,
 * the areas under it are remembered; at the end of the drag it starts to fall and those areas are
 * tried first. If none takes it, later contacts with areas try again. An area that takes it
 * switches its body off until the next drag or Fall. All toys share one list of what is held, so
 * that the dragging message goes out for the first one picked up and the last one let go.
 */
#include "ThrowableObject.h"
#include "engine/data/Describe.h"
#include "engine/physics/Contact.h"
#include "engine/physics/PhysicsWorld.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/areas/ActionArea.h"
#include "game/house/world/camera/CameraController.h"

namespace KivoWorld::House {

using namespace Core::Messaging;
using CollisionLayer = Core::Helpers::Extensions::LayerMaskExtensions::LayerName;
using Interaction::ActionArea, Interaction::ForceReposition;

COMPONENT(ThrowableObject);

/// All that fingers hold now.
struct Held { std::vector<Ref<ThrowableObject>> all; };

void ThrowableObject::OnCreate() {
    DraggableBase::OnCreate();
    // An assigned body goes before the object's own. Without either it throws here, as the other
    // methods use the body unchecked.
    if (!_rigidbody2D) _rigidbody2D = Get<RigidBody>();
    if (!_rigidbody2D) throw std::logic_error("Please assign a rigid body to " + Object().name + ".");
}

void ThrowableObject::OnDisable() {
    DraggableBase::OnDisable();
    // A toy disabled in the hand must leave the shared list too, or the message that dragging is
    // over would not come.
    LetGo();
}

Ref<KivPlane> ThrowableObject::FindDragPlane() {
    // The camera is looked up once and kept, but its floor is asked at each call, since it can
    // change.
    if (!_camController) _camController = World::Get().First<CameraController>();
    const auto plane = _camController ? _camController->CurrentFloorLevel().FloorDragPlane() : nullptr;
    return plane ? plane : DraggableBase::FindDragPlane();
}

void ThrowableObject::OnDragStart(KivCommon::KivDrag& drag) {
    auto& held = The<Held>().all;
    // This has to come before push_back: with a second toy in another finger the list is no longer
    // empty, and no message is sent.
    if (held.empty()) MessageCenter::Instance().TriggerEvent(MessageID::House_OnDraggingThrowables, true);
    held.push_back(*this);
    _actionAreasToActivate.clear();
    DraggableBase::OnDragStart(drag);
    // The body may still be off from an area that took the toy.
    _rigidbody2D->SetEnabled(true);
    _rigidbody2D->gravityScale = _dragStartGravity;
}

DraggableBase::Areas ThrowableObject::OnDragging(KivCommon::KivDrag& drag) { return _actionAreasToActivate = DraggableBase::OnDragging(drag); }

void ThrowableObject::OnDragEnd(KivCommon::KivDrag& drag) {
    DraggableBase::OnDragEnd(drag);
    // Falling comes before the areas are tried. The other way round it would switch the body on
    // again for a toy that an area has just taken.
    Fall();
    Ref<Collider> touched[8];                       // it came there in the hand, so no contact will tell
    const int count = _draggableCollider ? The<PhysicsWorld>().Overlapping(*_draggableCollider, touched, _raycastMask) : 0;
    for (int i = 0; i < count; ++i) _actionAreasToActivate.push_back(touched[i]->Object().Get<ActionArea>());
    // The list is moved out first, so the member is already empty while areas react. Colliders
    // without an ActionArea left null entries, which are skipped, and the first area that accepts
    // ends the search.
    for (const auto& area : std::exchange(_actionAreasToActivate, {}))
        if (area && TryTriggerArea(*area, Object().WorldPosition())) break;
    LetGo();
}

void ThrowableObject::LetGo() {
    auto& held = The<Held>().all;
    // The erase yields 0 for a toy that is not held, so OnDisable after a finished drag sends
    // nothing.
    if (std::erase(held, Ref(this)) && held.empty()) MessageCenter::Instance().TriggerEvent(MessageID::House_OnDraggingThrowables, false);
}

void ThrowableObject::Fall() {
    _rigidbody2D->SetEnabled(true);
    _rigidbody2D->gravityScale = _dragEndGravity;
}

void ThrowableObject::RemoveGravityForce() {
    _rigidbody2D->gravityScale = 0;
    // Speed and spin are cleared as well, so that old motion does not resume when the body is
    // switched on again.
    _rigidbody2D->velocity = Vec2(0);
    _rigidbody2D->spin = 0;
    _rigidbody2D->SetEnabled(false);
}

void ThrowableObject::OnContactEnter(const Contact& contact) {
    SceneObject& other = contact.other.Object();
    const bool isArea = other.layer.index == int(CollisionLayer::Area), fliesPast = contact.isTrigger && !isArea;
    if (!fliesPast && contact.speed > MINIMUM_VELOCITY_FOR_HIT_SOUND) _hitSound.Play();
    // A body that is off belongs to an area already, and a toy in the hand waits for OnDragEnd.
    if (!isArea || !_rigidbody2D->IsEnabled() || IsBeingDragged()) return;
    if (const auto area = other.Get<ActionArea>()) TryTriggerArea(*area, Object().WorldPosition());
    else Log::Error(other.name + " has been included on the Layer Area, but doesn't contain any ActionArea!", other.Path());
}

bool ThrowableObject::TryTriggerArea(ActionArea& area, Vec2 position) {
    if (!area.TriggerAction(*this, true, position, ForceReposition::ONLY_IF_FALLBACK)) return false;
    // The toy takes the area's depth and sorting only after the area has accepted, so a refusal
    // leaves it as it was.
    SetSortingLayerValueAndOrder(area.MaterialDepth(), area.GetSortingLayer(), area.GetSortingOrder());
    RemoveGravityForce();
    return true;
}

}

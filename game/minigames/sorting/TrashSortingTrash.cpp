/*
 * Follows a thing through a drag, tells listeners about each step, and lets it go home as it was.
 * Initialize has to come first, since it finds the sortable and the draggable that the other
 * methods use without a check. Home means parent, scale and rotation here; the place itself is
 * left to the draggable. A drag start sets the special order to 30, and the return sets it to 0.
 */
#include "TrashSortingTrash.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

COMPONENT(TrashSortingTrash);
COMPONENT(TrashSortingDraggable);

void TrashSortingTrash::Initialize(int trashType) {
    _sortable = Get<TrashSortingSortable>();
    _trashType = trashType;
    Object().scale = Vec3(1);
    _draggable = Get<BcDraggable>();
    _draggable->OriginalScale();                    // from now on it is this one
    ResetOriginPosition();
}

Ref<Collider> TrashSortingTrash::CacheCollider() {
    if (!_collider) _collider = Get<Collider>();
    return _collider;
}

void TrashSortingTrash::ResetOriginPosition() {
    _originParent = Object().Parent();
    _originLocalScale = Object().scale;
    _originLocalEulerAngles = Object().rotation;
}

void TrashSortingTrash::HangAsBefore() {
    if (_originParent) _draggable->HangOn(*_originParent);
    _draggable->SetSize(_originLocalScale);
    Object().rotation = _originLocalEulerAngles;
}

void TrashSortingTrash::DoLocalMove(const Vec3& localPosition, float duration, std::function<void()> callback) {
    // The older flight ends first, so that two tweens never pull at the same position.
    SafeKillAttachSequence();
    _attachSequence = To(Object(), Object().position, localPosition, duration).OnDone(std::move(callback));
}

void TrashSortingTrash::SetSpecialSortingOrder(int order) {
    _sortable->SetSpecialSortingOrder(order);
    _sortable->RefreshSortingOrder();
}

void TrashSortingTrash::OnDragStart() {
    _isInOriginPosition = false;
    OnDragStartEvent(*this);
    SetSpecialSortingOrder(DRAG_PICKUP_OFFSET);
}

void TrashSortingTrash::OnStartAttached() {
    OnBeenAttachedEvent(*this);
    _draggable->SetColliderState(false);
}

void TrashSortingTrash::OnReturnedToOrigin() {
    _isInOriginPosition = true;
    OnReturnedToOriginEvent(*this);
    SetSpecialSortingOrder(UNDRAG_PICKUP_OFFSET);
}

// In the hand

void TrashSortingDraggable::HandleOnDragStartSpecificActions() {
    // Taken before the base call and set again after it, so that the tilt stays as it was seen.
    const Quat tilt = Object().WorldRotation();
    BcDraggable::HandleOnDragStartSpecificActions();
    Object().SetWorldRotation(tilt);
}

void TrashSortingDraggable::TryResetToOrigin() {
    const auto trash = Get<TrashSortingTrash>();
    // While a mouth holds the thing, nothing changes, not even its parent.
    if (!CachePosition || trash->IsPlayingSpitAnimation()) return;
    trash->HangAsBefore();
    BcDraggable::TryResetToOrigin();
}

}

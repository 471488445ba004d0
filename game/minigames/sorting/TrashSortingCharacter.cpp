/*
 * Moves the helper through its round: walk to a thing, pick it up, hold it until the child drags
 * it, walk home. A single tween carries each walk and is killed before the next one starts, and
 * the thing's drag event sends the helper back. Initialize must run first, as it records the home
 * that the ways back lead to. The helper's collider is off from the start of a walk until it is
 * home again.
 */
#include "TrashSortingCharacter.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/TransformExtensions.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

using Core::Helpers::Extensions::TransformExtensions::IsOnLeftOrRight;

COMPONENT(TrashSortingCharacter);

void TrashSortingCharacter::Initialize() {
    if (const auto game = MinigameController::Instance()) game->OnReachedGoalAction.Add(this, &TrashSortingCharacter::HandleOnReachedGoalAction);
    _originLocalPosition = Object().position;
    _originScale = Object().scale;
}

void TrashSortingCharacter::BeAtHome() {
    // Killed first, or the old walk would go on moving the helper away from home.
    _walk.Kill();
    Object().position = _originLocalPosition;
    // The killed walk no longer reports its arrival, so the same steps are run by hand.
    HandleWalkToOriginComplete();
    if (!_pickupTrash) return;
    _pickupTrash->OnDragStartEvent.Remove(this, &TrashSortingCharacter::HandleTrashDragStart);
    // The field is emptied before the thing goes back, so whatever that sets off finds no thing in
    // hand.
    std::exchange(_pickupTrash, nullptr)->BackToOriginPoint();
    OnResetToOrigin();
}

void TrashSortingCharacter::Uninitialize() {
    if (const auto game = MinigameController::Instance()) game->OnReachedGoalAction.Remove(this, &TrashSortingCharacter::HandleOnReachedGoalAction);
    _walk.Kill();
}

void TrashSortingCharacter::WalkToPickTrash(TrashSortingTrash& trash) {
    Get<Collider>()->SetEnabled(false);             // it may stand on something else that the child wants
    _pickupTrash = trash;
    trash.OnDragStartEvent.Add(this, &TrashSortingCharacter::HandleTrashDragStart);
    const SceneObject& thing = trash.Object();
    const bool isLeft = IsOnLeftOrRight(thing, Object());
    // Comes before the target is worked out: mirroring shifts the pick-up node, whose offset is
    // subtracted below.
    Face(isLeft);
    const Box bounds = trash.CacheCollider()->Bounds();
    // The edge is the lower corner on the helper's side. For a thing on the left with bounds from
    // (2, 1) to (4, 3) and its middle at (3, 2), the corner is (4, 1), and 0.7 of the way there is
    // (3.7, 1.3). Taking off the node's offset brings the hand to that point and not the helper's
    // own origin.
    const Vec2 middle(thing.WorldPosition()), edge{isLeft ? bounds.to.x : bounds.from.x, bounds.from.y};
    const Vec3 here = Object().WorldPosition();
    const Vec2 target = Blend(middle, edge, PICKUP_TRASH_POINT_DISP) - Vec2(_pickUpNode->WorldPosition() - here);
    _walk.Kill();
    _walk = MoveTo(Object(), Vec3(target, here.z), TimeFor(distance(Vec2(here), target))).OnDone(this, &TrashSortingCharacter::HandleWalkToTrashComplete);
    _characterAnimator->On(_startWalkTrigger);
}

void TrashSortingCharacter::HandleWalkToTrashComplete() {
    _pickupTrash->Draggable()->HangOn(*_pickUpNode);
    _pickupTrash->Object().position.z = 0;
    _pickupTrash->Sortable().Reset();
    _characterAnimator->On(_startPickupTrigger);
}

void TrashSortingCharacter::HandleTrashDragStart(TrashSortingTrash& trash) {
    trash.OnDragStartEvent.Remove(this, &TrashSortingCharacter::HandleTrashDragStart);
    // The child may drag a thing that is no longer the one being fetched; the helper then carries
    // on.
    if (_pickupTrash.Get() != &trash) return;
    trash.HangAsBefore();
    _pickupTrash = nullptr;
    BackToOriginPosition();
}

void TrashSortingCharacter::BackToOriginPosition() {
    const Vec2 way(_originLocalPosition - Object().position);
    Face(way.x < 0);
    _characterAnimator->On(_startWalkTrigger);
    _walk.Kill();
    _walk = To(Object(), Object().position, _originLocalPosition, TimeFor(length(way))).OnDone(this, &TrashSortingCharacter::HandleWalkToOriginComplete);
    // Told as it turns round, not when it arrives.
    OnResetToOrigin();
}

void TrashSortingCharacter::HandleWalkToOriginComplete() {
    _characterAnimator->On(_stopWalkTrigger);
    // Face has set the scale to plain 1 or -1; at home it gets its own size and direction back.
    Object().scale = _originScale;
    Get<Collider>()->SetEnabled(true);
}

void TrashSortingCharacter::PauseMove() { _walk.Pause(); }
void TrashSortingCharacter::ResumeMove() { _walk.Resume(); }

}

/*
 * Has the player drag items into a container and ends the task when the last one is in.
 * StartTask() collects the items and initializes them; each then checks its own position during
 * the drag and reports to the container once, or glides back if it is let go outside.
 */
#include "Overlapping.h"
#include "engine/data/Describe.h"
#include "game/jobs/kitchen/Helpers.h"
#include "game/jobs/runner/JobBlock.h"
#include "game/playables/loop/HintSystem.h"

namespace KivoWorld::Jobs {

using KivCommon::KivDrag;
COMPONENT(ToOverlapCenterDraggable);
COMPONENT(OverlapMultipleCentersContainer);

static constexpr float MOVE_TO_TARGET_TIME = 0.1f;

void ToOverlapCenterDraggable::OnCreate() {
    _kivDrag2D = MakeDraggable(Object());
}

void ToOverlapCenterDraggable::Initialize(OverlapMultipleCentersContainer& target) {
    _overlapMultipleCentersContainer = target;
    _originalPosition = Object().position;
    _kivDrag2D->OnDragging.Add(this, &ToOverlapCenterDraggable::Dragging);
    _kivDrag2D->OnDragEnd.Add(this, &ToOverlapCenterDraggable::DragEnded);
    _kivDrag2D->SetEnabled(true);
}

void ToOverlapCenterDraggable::Dragging(KivDrag&) {
    // The local x is put back before the world position is read, so the test below sees the
    // corrected place.
    if (_restrictXMovement) Object().position.x = _originalPosition.x;
    const Vec3 place = Object().WorldPosition();
    if (!_overlapMultipleCentersContainer->Container()->Contains(place)) return;
    // The handlers go before the drag is forced to stop; otherwise an OnDragEnd raised by that
    // would send the item back and enable it again.
    _kivDrag2D->OnDragging.Remove(this, &ToOverlapCenterDraggable::Dragging);
    _kivDrag2D->OnDragEnd.Remove(this, &ToOverlapCenterDraggable::DragEnded);
    _kivDrag2D->ForceStopDragging();
    _kivDrag2D->SetEnabled(false);
    Get<Collider>()->SetEnabled(false);                     // nor does a hint lead from here
    // Only the height comes from the target: an item dropped at (2, 5, 0) with a target height of
    // 3 ends at (2, 3, 0).
    if (_targetPoint) _moveTween = MoveTo(Object(), {place.x, _targetPoint->WorldPosition().y, place.z}, MOVE_TO_TARGET_TIME);
    for (const auto& animation : _droppedInPlaceAnimation) animation->Play();
    for (const auto& tween : _droppedInPlaceTween) tween->Play();
    _overlapMultipleCentersContainer->OnItemOverlapping(*this);
}

void ToOverlapCenterDraggable::DragEnded(KivDrag&) {
    // Dragging stays off until the item is back, so a new drag cannot compete with the tween.
    _kivDrag2D->SetEnabled(false);
    _moveTween = To<Vec3>(Object(), Object().position, _originalPosition, _goingBackAnimationDuration).Ease(Ease::InOutQuad).OnDone([this] { _kivDrag2D->SetEnabled(true); });
}

void OverlapMultipleCentersContainer::StartTask(const TaskEnd& onTaskEnd) {
    // The base class receives the callback first, since an empty list already leads to EndTask()
    // below.
    JobTask::StartTask(onTaskEnd);
    const auto block = Object().GetAbove<JobBlockInteger>();
    if (_toFullyOverlapDraggables.empty() && block) _toFullyOverlapDraggables = block->Object().GetAllBelow<ToOverlapCenterDraggable>();
    if (_toFullyOverlapDraggables.empty()) {
        Log::Error(Object().name + " should have at least one item on his ToFullyOverlapDraggables list!", Object().Path());
        return EndTask();
    }
    const auto hints = Playables::HintSystem::Instance();
    for (const auto& item : _toFullyOverlapDraggables) {
        item->Initialize(*this);
        if (hints) hints->AddHintDrag(Object(), item->Get<Collider>(), 0);
    }
}

void OverlapMultipleCentersContainer::OnItemOverlapping(ToOverlapCenterDraggable& item) {
    // Dragging() has unhooked itself by now, so an item does not report again. Listeners of
    // OnItemsPlaced run before the task ends.
    std::erase(_toFullyOverlapDraggables, Ref(item));
    if (!_toFullyOverlapDraggables.empty()) return;
    OnItemsPlaced();
    EndTask();
}

}

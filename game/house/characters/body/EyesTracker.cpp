/*
 * Turns a character's gaze to the item being dragged and away again when the drag ends. While
 * listening, drag events lead to StartTrack and StopTrack, which swap the gaze strength between 1
 * and the value read in OnCreate.
 */
#include "EyesTracker.h"
#include "engine/data/Describe.h"
#include "game/house/world/items/DraggingItemManager.h"

namespace KivoWorld::House {

COMPONENT(EyesTracker);

void EyesTracker::OnCreate() {
    if (!_eyeMotion) _eyeMotion = Get<Gaze>();
    if (_eyeMotion) _originalEyesRangeOfMotion = _eyeMotion->strength;
}

void EyesTracker::ListenItemDragging() {
    auto& drags = DraggingItemManager::Instance();
    // Removing first keeps a single subscription however often listening is asked for.
    drags.OnItemDragStart.Remove(this, &EyesTracker::OnItemDragStart);
    drags.OnItemDragStart.Add(this, &EyesTracker::OnItemDragStart);
    drags.OnItemDragEnd.Remove(this, &EyesTracker::StopTrack);
    drags.OnItemDragEnd.Add(this, &EyesTracker::StopTrack);
}

void EyesTracker::UnListenItemDragging() {
    auto& drags = DraggingItemManager::Instance();
    drags.OnItemDragStart.Remove(this, &EyesTracker::OnItemDragStart);
    drags.OnItemDragEnd.Remove(this, &EyesTracker::StopTrack);
    // The end of a drag under way is no longer heard from here on, so the gaze strength would stay
    // at 1.
    StopTrack();
}

void EyesTracker::OnItemDragStart(const std::vector<Ref<DraggableBase>>& items) {
    if (!items.empty() && items.back()) StartTrack(items.back()->Object());
}

void EyesTracker::StartTrack(SceneObject& thing) {
    if (!_eyeMotion) return;
    _isTracking = true;
    _eyeMotion->strength = 1;
    _eyeMotion->LookAt(thing);
}

void EyesTracker::StopTrack() {
    _isTracking = false;
    if (!_eyeMotion) return;
    _eyeMotion->strength = _originalEyesRangeOfMotion;
    _eyeMotion->LookAway();
}

}

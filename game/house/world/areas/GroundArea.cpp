/*
 * Puts dropped items at the height of this object and hands them the drag plane of a provider
 * found above it. Items get the plane when they are initialized and again when they are
 * positioned, both times after the base class has done its part.
 */
#include "GroundArea.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(GroundArea);

void GroundArea::OnStart() {
    _dragPlaneProvider = Object().GetAbove<DragPlaneProvider>();
    ActionArea::OnStart();
    MessageCenter::Instance().AddEventListener(MessageID::Gameplay_CameraChangedFloor, this, &GroundArea::OnCameraChangedFloor);
}

void GroundArea::DoInitializeItem(DraggableBase& item) {
    ActionArea::DoInitializeItem(item);
    ProvidePlane(item);
}

void GroundArea::PositionItem(DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition) {
    ActionArea::PositionItem(item, useTween, desiredPosition);
    ProvidePlane(item);
}

void GroundArea::ProvidePlane(DraggableBase& item) const {
    if (_dragPlaneProvider) item.OverrideDragPlane = _dragPlaneProvider->DragPlane();
}

Vec2 GroundArea::GetClampPositionInArea(Collider& area, Vec2 targetPosition) {
    // The base decides x alone: a drop at height 5 over a ground at height 1 gets y = 1.
    return {ActionArea::GetClampPositionInArea(area, targetPosition).x, Object().WorldPosition().y};
}

/// Who still falls while nobody looks is put down at once: a character must be somewhere.
void GroundArea::OnCameraChangedFloor() {
    // Goes through a copy, so that ItemDraggableSequences may change while items are put down.
    for (const auto& [item, sequence] : std::vector(ItemDraggableSequences))
        if (item && item->ShouldSnapToTargetPositionOnKill()) {
            OnItemPositioned(*item);
            PositionItem(*item, false, {});
        }
}

}

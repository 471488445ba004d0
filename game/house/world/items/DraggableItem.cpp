/*
 * Looks for an area to take an item once it is let go. The base class finishes the drag first,
 * then areas are asked in turn until one accepts; if none does, the failure handler runs. The
 * variant on a provided plane passes these steps on as events, and the start and end of a drag
 * also as messages.
 */
#include "DraggableItem.h"
#include "DragPlanes.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"

namespace KivoWorld::House {

using namespace Core::Messaging;
using Interaction::ActionArea;

COMPONENT(DraggableItem);
COMPONENT(DraggableItemOnProvidedPlane);

void DraggableItem::OnCreate() {
    DraggableBase::OnCreate();
    _kivDrag2D->Settings().moveSpeed = ITEM_MOVE_SPEED;
}

void DraggableItem::SimulateEndTouch() {
    DraggableBase::SimulateEndTouch();
    TryToAttach();
}

void DraggableItem::OnDragEnd(KivCommon::KivDrag& drag) {
    // Has to come first: it puts back the original layer, which would otherwise overwrite the one
    // taken from the area in TryToAttach.
    DraggableBase::OnDragEnd(drag);
    TryToAttach();
}

void DraggableItem::TryToAttach(const IsIgnored& isIgnored, std::optional<Vec2> desiredPosition, bool useTween) {
    const Vec2 origin = desiredPosition.value_or(RaycastPoint());
    // Forward hits go first, then those below, then those above; a later direction is searched
    // only if no area of the earlier ones accepted.
    for (const auto look : {&SortedRaycaster::RaycastForwardSorted<ActionArea>, &SortedRaycaster::RaycastDownUnsorted<ActionArea>,
                            &SortedRaycaster::RaycastUpUnsorted<ActionArea>})
        if (TryTriggerArea(look(origin, _raycastMask, RaycastDistance()), isIgnored, useTween)) return;
    OnTriggerAreaFailed();
}

bool DraggableItem::TryTriggerArea(const Found& found, const IsIgnored& isIgnored, bool useTween) {
    // Goes by index because targets and hits run in parallel: hit i holds the point where area i
    // was struck.
    for (std::size_t i = 0; i < found.targets.size(); ++i) {
        const auto& area = found.targets[i];
        if (!area || IsOwnSlot(*area) || IsParentOf(area->Object()) || (isIgnored && isIgnored(*area))) continue;
        // A refusal isn't the end; the next area found is asked.
        if (!area->TriggerAction(*this, useTween, found.hits[i].point)) continue;
        // Checked again because the action may have removed the area. The item still counts as
        // placed then, but keeps its layer.
        if (area) SetSortingLayerValueAndOrder(area->MaterialDepth(), area->GetSortingLayer(), area->GetSortingOrder());
        return true;
    }
    return false;
}

// On a provided plane

void DraggableItemOnProvidedPlane::OnEnable() {
    DraggableItem::OnEnable();
    OnItemDragStart.Add(this, &DraggableItemOnProvidedPlane::TellDragStart);
    OnItemDragging.Add(this, &DraggableItemOnProvidedPlane::TellDragging);
    OnItemDragEnd.Add(this, &DraggableItemOnProvidedPlane::TellDragEnd);
}

void DraggableItemOnProvidedPlane::OnDisable() {
    DraggableItem::OnDisable();
    OnItemDragStart.Remove(this, &DraggableItemOnProvidedPlane::TellDragStart);
    OnItemDragging.Remove(this, &DraggableItemOnProvidedPlane::TellDragging);
    OnItemDragEnd.Remove(this, &DraggableItemOnProvidedPlane::TellDragEnd);
}

// Asked at each start of a drag, so an item that has moved below another provider follows the new
// one.
Ref<KivPlane> DraggableItemOnProvidedPlane::FindDragPlane() {
    const auto provider = Object().GetAbove<DragPlaneProvider>();
    return provider ? provider->DragPlane() : DraggableItem::FindDragPlane();
}

void DraggableItemOnProvidedPlane::TellDragStart(DraggableBase& item) {
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Hint_DraggingItem, Ref(item));
    OnItemDragStartEvent(item);
}

void DraggableItemOnProvidedPlane::TellDragEnd(DraggableBase& item) {
    MessageCenter::Instance().TriggerEvent(MessageID::Common_Hint_StopDraggingItem, Ref(item));
    OnItemDragEndEvent(item);
}

// On a release this comes after TellDragEnd, since the base class reports the end before any area
// is asked.
void DraggableItemOnProvidedPlane::OnTriggerAreaFailed() { OnAttachingFailedEvent(*this); }
void DraggableItemOnProvidedPlane::OnTriggerAreaSuccessful(ActionArea& area) { OnAttachingSuccessfulEvent(*this, area); }

}

/*
 * Carries an item through a drag: the drag component's events come in here, go on to the
 * overridable handlers, and from there to listeners. At the start the item gets its plane, is
 * entered in the manager and moves to the front layer; while it moves it tells the areas under it;
 * at the end all this is undone. Enabling and disabling add and remove the same three listeners,
 * and disabling also ends a drag that is under way.
 */
#include "DraggableBase.h"
#include "DragPlanes.h"
#include "DraggingItemManager.h"
#include "engine/data/Describe.h"
#include "game/house/world/areas/ActionArea.h"

namespace KivoWorld::House {

BASE(DraggableBase);

using namespace KivCommon;
using Core::Helpers::Extensions::LayerMaskExtensions::LAYER_MASK_INDEX_IGNORE_RAYCAST;
using Interaction::ActionArea;

void DraggableBase::OnCreate() {
    InitializeSorting();
    _raycastMask.bits &= ~LAYER_MASK_INDEX_IGNORE_RAYCAST;
    Object().GetOrAdd<KivRaycastReceiver>();
    _kivDrag2D = Object().GetOrAdd<KivDrag2D>();
    _kivDrag2D->DragAreaController().dragOnPlane = true;
    _draggableCollider = Get<Collider>();
}

void DraggableBase::OnEnable() {
    EnableDraggable(true);
    _kivDrag2D->OnDragStart.Add(this, &DraggableBase::OnDragStart);
    _kivDrag2D->OnDragging.Add(this, &DraggableBase::OnKivDragging);
    _kivDrag2D->OnDragEnd.Add(this, &DraggableBase::OnDragEnd);
}

void DraggableBase::OnDisable() {
    if (!_kivDrag2D) return;                        // gone with its object
    _kivDrag2D->OnDragStart.Remove(this, &DraggableBase::OnDragStart);
    _kivDrag2D->OnDragging.Remove(this, &DraggableBase::OnKivDragging);
    _kivDrag2D->OnDragEnd.Remove(this, &DraggableBase::OnDragEnd);
    // The listeners are already gone, so OnDragEnd doesn't run for this stop. That is why the
    // manager is told and the layer put back by hand below.
    ForceStopDragging();
    EnableDraggable(false);
    DraggingItemManager::Instance().OnDragEnd(*this);
    if (_layerAtRest) BackOriginalLayer();
}

void DraggableBase::EnableDraggable(bool isOn) {
    if (_kivDrag2D) _kivDrag2D->SetEnabled(isOn);
    EnableCollider(isOn);
}

void DraggableBase::EnableCollider(bool isOn) {
    if (_draggableCollider) _draggableCollider->SetEnabled(isOn);
}

void DraggableBase::ForceStopDragging() {
    if (_kivDrag2D) _kivDrag2D->ForceStopDragging();
}

// Held

void DraggableBase::OnDragStart(KivDrag&) {
    _kivDrag2D->DragAreaController().fallbackPlane = FindDragPlane();
    DraggingItemManager::Instance().OnDragStart(*this);
    OnItemDragStart(*this);
    // Must come before the change of layer, or FrontObject would be remembered as the place to
    // return to.
    _layerAtRest = GetSortingLayer();
    SetSortingLayerValueAndOrder(Depth::DRAGGABLE, LayerName::FrontObject, GetSortingOrder());
    _onDragStartEvent();
}

Ref<KivPlane> DraggableBase::FindDragPlane() { return OverrideDragPlane ? OverrideDragPlane : World::Get().First<DefaultKivPlane>(); }

void DraggableBase::OnKivDragging(KivDrag& drag) {
    OnDragging(drag);
    _onDraggingEvent();
}

DraggableBase::Areas DraggableBase::OnDragging(KivDrag&) {
    OnItemDragging(*this);
    return TriggerHooverAreas();
}

DraggableBase::Areas DraggableBase::TriggerHooverAreas() {
    Areas areas = SortedRaycaster::RaycastForwardUnsorted<ActionArea>(RaycastPoint(), _raycastMask, RaycastDistance()).targets;
    // Goes from the back, so erasing moves only areas that were already checked. With A, B, C
    // where B is refused, erase gives C and the next step down reaches A.
    for (auto area = areas.end(); area != areas.begin();)
        if (--area; !*area || !CheckHooverArea(**area)) area = areas.erase(area);
    return areas;
}

bool DraggableBase::CheckHooverArea(ActionArea& area) {
    if (IsParentOf(area.Object()) || !area.CanItemTriggerHooverArea(*this)) return false;
    area.OnItemHovering(*this);
    OnHoveringOverArea(area);
    return true;
}

void DraggableBase::OnDragEnd(KivDrag&) {
    // Comes before the item's own event, so its listeners find the manager without this item.
    DraggingItemManager::Instance().OnDragEnd(*this);
    BackOriginalLayer();
    OnItemDragEnd(*this);
    _onDragEndEvent();
}

void DraggableBase::BackOriginalLayer() {
    // While the item is held GetSortingLayer gives the remembered layer, so the reset has to wait
    // until after this call. Depth and order come from the original values instead.
    SetSortingLayerValueAndOrder(_originalMaterialDepth, GetSortingLayer(), _originalSortingOrder);
    _layerAtRest.reset();
}

// Areas

bool DraggableBase::CanMatchArea(const ActionArea& area) const {
    const int allowed = int(area.AllowedTypes);
    // An area that allows nothing takes nothing, and an item without identification fits any other
    // area.
    if (!allowed || !_itemIdentification) return allowed;
    // Each tag must fit with all its bits. Food and Small in one tag make 17; an area that allows
    // only Food gives 17 & 1 = 1, so it doesn't fit, while a separate Food tag would. An empty
    // list fits nowhere.
    return std::ranges::any_of(_itemIdentification->ObjectTags, [&](DraggableTypes tag) { return (allowed & int(tag)) == int(tag); });
}

void DraggableBase::OnPositionSequenceSetup(ActionArea& area, const Tween&, Vec3) { _positionActionArea = area; }
void DraggableBase::OnBeforeKillingPositionSequence() { _positionActionArea = nullptr; }

void DraggableBase::KillPositionSequence() {
    if (_positionActionArea) _positionActionArea->OnActionInterrupted(*this);
}

}

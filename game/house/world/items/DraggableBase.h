#pragma once
#include "DraggableTypes.h"
#include "common/input/KivDrag.h"
#include "engine/motion/Tween.h"
#include "game/house/world/DraggableSorting.h"
#include "game/house/world/camera/SortedRaycaster.h"

namespace KivoWorld::House {

namespace Interaction { class ActionArea; }

/// Something that fingers pick up and carry. While it is held it lies before everything else, and the areas below it know of it.
class DraggableBase : public DraggableSorting {
public:
    using DraggableItemHandler = Handler<DraggableBase&>;
    using Areas = std::vector<Ref<Interaction::ActionArea>>;

    Event<DraggableBase&> OnItemDragStart, OnItemDragging, OnItemDragEnd;
    Ref<KivPlane> OverrideDragPlane;                ///< it follows this one instead of the scene's

    bool IsDraggable() const { return _kivDrag2D && _kivDrag2D->IsEnabled(); }
    bool IsBeingDragged() const { return _kivDrag2D && _kivDrag2D->State() == KivCommon::KivDrag::DragState::Dragging; }
    void EnableDraggable(bool isOn);
    void EnableCollider(bool isOn);
    /// As if its fingers were lifted.
    void ForceStopDragging();
    /// As if it had been held until now.
    virtual void SimulateEndTouch() { OnItemDragEnd(*this); }
    /// To where it lay when it was made, or in front of where it was picked up.
    void BackOriginalLayer();
    /// Whether such an area takes things of its kind.
    bool CanMatchArea(const Interaction::ActionArea& area) const;
    /// An area that is bringing it to its place lets go of it.
    void KillPositionSequence();
    LayerName GetSortingLayer() override { return _layerAtRest ? *_layerAtRest : DraggableSorting::GetSortingLayer(); }

    // What areas ask it and tell it.
    virtual Angles GetRotationByType() { return {}; }
    virtual bool ShouldSnapToTargetPositionOnKill() { return false; }
    virtual void OnHoveringOverArea(Interaction::ActionArea&) {}
    virtual void OnTriggerAreaFailed() {}
    virtual void OnTriggerAreaSuccessful(Interaction::ActionArea&) {}
    virtual void OnActionInterrupted(Interaction::ActionArea&) {}
    virtual void OnPositionSequenceSetup(Interaction::ActionArea& area, const Tween& sequence, Vec3 targetPosition);
    virtual void OnBeforeKillingPositionSequence();

protected:
    // Call these first when you override them.
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    virtual void OnDragStart(KivCommon::KivDrag& drag);
    /// The areas that it is over.
    virtual Areas OnDragging(KivCommon::KivDrag& drag);
    virtual void OnDragEnd(KivCommon::KivDrag& drag);

    virtual float RaycastDistance() const { return SortedRaycaster::SHORT_DISTANCE; }
    virtual Ref<KivPlane> FindDragPlane();
    virtual bool CheckHooverArea(Interaction::ActionArea& area);
    bool IsParentOf(const SceneObject& object) const { return &object == &Object() || object.IsBelow(Object()); }
    Vec2 RaycastPoint() const { return (_raycastTransform ? *_raycastTransform : Object()).WorldPosition(); }

    Layers _raycastMask;                            // where it looks for areas
    Ref<Collider> _draggableCollider;
    Ref<KivCommon::KivDrag2D> _kivDrag2D;

private:
    void OnPause(bool) override { ForceStopDragging(); }
    void OnKivDragging(KivCommon::KivDrag& drag);
    Areas TriggerHooverAreas();

    Ref<ItemIdentification> _itemIdentification;
    Ref<SceneObject> _raycastTransform;             // the point that counts when it is dropped
    Event<> _onDragStartEvent, _onDraggingEvent, _onDragEndEvent;
    Ref<Interaction::ActionArea> _positionActionArea;
    std::optional<LayerName> _layerAtRest;          // while it is held

    BOOST_DESCRIBE_CLASS(DraggableBase, (DraggableSorting), (OverrideDragPlane, EnableDraggable, EnableCollider, ForceStopDragging, SimulateEndTouch, BackOriginalLayer),
        (_raycastMask), (_itemIdentification, _raycastTransform, _onDragStartEvent, _onDraggingEvent, _onDragEndEvent))
};

}

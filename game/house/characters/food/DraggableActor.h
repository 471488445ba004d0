#pragma once
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/world/items/DraggableItem.h"

namespace KivoWorld::House {

/// Lets the child pick a character up and put it down elsewhere, also on another floor.
class DraggableActor : public DraggableItem {
public:
    static constexpr double UNTOUCHABLE = 1.5;      ///< seconds after it was let go

    Event<> OnLanded;

    // What a character lies before and behind does not change with it.
    void InitializeSorting() override {}
    void SetSortingLayerValueAndOrder(Depth, LayerName, int) override {}
    void SetSorting(LayerName, int) override {}
    bool ShouldSnapToTargetPositionOnKill() override { return true; }
    void OnPositionSequenceSetup(Interaction::ActionArea& area, const Tween& sequence, Vec3 targetPosition) override;
    void OnBeforeKillingPositionSequence() override;

private:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    Ref<KivPlane> FindDragPlane() override;
    void OnPickedUp(DraggableBase&);
    void OnReleased(DraggableBase&);
    void BecomeTouchable();
    void OnCameraChangedFloor();
    void MoveToFloor(int floor);

    Ref<ActorBridge> _actorBridge;
    std::vector<Ref<Collider>> _collider;           // where it can be touched
    bool _isHeld = false;

    BOOST_DESCRIBE_CLASS(DraggableActor, (DraggableItem), (OnLanded), (), (_actorBridge, _collider))
};

}

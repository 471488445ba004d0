#pragma once
#include "game/house/world/areas/ActionArea.h"
#include "game/jobs/runner/SceneHelpers.h"

namespace KivoWorld::Jobs {

/// A plate, or food that other food is put on.
class FoodPlateArea : public House::Interaction::ActionArea {
public:
    Event<Ref<House::DraggableBase>> ItemPlacedEvent;

    Vec3 CenterOfPlate() const { return (_centerPivot ? *_centerPivot : Object()).WorldPosition(); }
    bool CanItemTriggerArea(House::DraggableBase& item, bool ignoreActiveStatus) override;

private:
    struct Resized { Ref<House::DraggableBase> item; Vec3 scale; Tween tween; };

    void OnEnable() override;
    void OnDisable() override;
    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;
    void StartPositionItemSequence(House::DraggableBase& item, Vec2 targetPosition) override;
    Vec2 GetClampPositionInArea(Collider& area, Vec2 targetPosition) override;
    void OnItemPlaced(House::DraggableBase& item) override;
    void DragStarted(Ref<House::DraggableBase> item);
    void DragEnded(Ref<House::DraggableBase> item);

    Ref<SceneObject> _centerPivot;
    bool _acceptOnlyPlacedInArea = false;                   // what touches it, which then stays where it was let go
    bool _scaleItemToOne = false;                           // as long as it lies here
    Ref<AnimationHint> _animationHint;                      // while something is carried that fits
    std::vector<Resized> _initialScales;
    std::vector<Ref<House::DraggableBase>> _contactedItems, _draggingItems;

    BOOST_DESCRIBE_CLASS(FoodPlateArea, (House::Interaction::ActionArea), (ItemPlacedEvent), (), (_centerPivot, _acceptOnlyPlacedInArea, _scaleItemToOne, _animationHint))
};

}

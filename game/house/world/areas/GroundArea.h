#pragma once
#include "ActionArea.h"
#include "game/house/world/items/DragPlanes.h"

namespace KivoWorld::House {

/// The floor: what is dropped lands at its height, and from then on follows the drag plane that something above it provides.
class GroundArea : public Interaction::ActionArea {
protected:
    void OnStart() override;
    void DoInitializeItem(DraggableBase& item) override;
    void PositionItem(DraggableBase& item, bool useTween, std::optional<Vec2> desiredPosition) override;
    Vec2 GetClampPositionInArea(Collider& area, Vec2 targetPosition) override;

private:
    void OnCameraChangedFloor();
    void ProvidePlane(DraggableBase& item) const;

    Ref<DragPlaneProvider> _dragPlaneProvider;

    BOOST_DESCRIBE_CLASS(GroundArea, (ActionArea), (), (), ())
};

}

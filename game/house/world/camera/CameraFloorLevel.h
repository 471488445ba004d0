#pragma once
#include "engine/core/Present.h"
#include "common/input/KivPlane.h"
#include "common/input/KivRaycastReceiver.h"
#include "engine/draw/Drawable.h"
#include "engine/physics/Shapes.h"

namespace KivoWorld::House {

/// A storey of the house.
class CameraFloorLevel : public Component, public IKivRaycastReceiverSortingProxy {
public:
    int GetLayerValue() override { return _floorRelativeRenderer->layer.index; }
    int GetSortingOrder() override { return _floorRelativeRenderer->order; }

    /// The area that the camera may show.
    BoxCollider& FloorCollider() const { return *_floorCollider; }
    /// What is dragged here follows it.
    Ref<KivPlane> FloorDragPlane() const { return _floorDragPlane; }
    /// Of this floor's height, wherever the point is sideways. The distance is 0 inside.
    bool IsWorldPositionInVerticalFloorBounds(Vec3 worldPosition, float& sqrDistanceToFloor) const;
    /// From (0, 0) in the lower left corner to (1, 1).
    Vec2 WorldToFloorportPoint(Vec3 worldPosition) const;
    /// Scenes may call it; no floor has any.
    void ToggleEdgeLinkers(bool) {}

private:
    Ref<Drawable> _floorRelativeRenderer;
    Ref<BoxCollider> _floorCollider;
    Ref<KivPlane> _floorDragPlane;

    BOOST_DESCRIBE_CLASS(CameraFloorLevel, (Component), (ToggleEdgeLinkers), (), (_floorRelativeRenderer, _floorCollider, _floorDragPlane))
};

/// All storeys, the lowest first. Floors go by their place in this list everywhere in the house.
class CameraFloorLevelContainer : public Component {
public:
    // These two throw without a container.
    static float DistanceBetweenFloors();
    static Vec3 GetFloorCenter(int floor);

    /// The floor above or below. False at the end of the list, where it is the current one.
    bool GetFloorLevelNeighbour(Ref<CameraFloorLevel>& neighbour, const CameraFloorLevel& current, bool isNext) const;
    /// On the floor of that height, or on the nearest.
    Vec2 WorldToClosestFloorportPoint(Vec3 worldPosition) const;
    bool TryGetFloor(int index, Ref<CameraFloorLevel>& floor) const;
    int GetNearestLevelIndex(Vec3 position) const;

private:
    void OnCreate() override;
    static CameraFloorLevelContainer& Instance();

    std::vector<Ref<CameraFloorLevel>> _floorLevels;

    BOOST_DESCRIBE_CLASS(CameraFloorLevelContainer, (Component), (), (), (_floorLevels))
};

}

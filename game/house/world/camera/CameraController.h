#pragma once
#include "CameraBase.h"
#include "CameraFloorLevel.h"
#include "common/input/KivTouch.h"

namespace KivoWorld::Data { struct IEntry; }

namespace KivoWorld::House {

enum class CameraControllerState { Idle = 0, SnappingToFloorLevel = 1, Locked = 2, MovingManually = 3, ForceToTarget = 4 };

/// Follows one finger through the house: sideways along a floor, and up or down to the next one, where it settles. It tells all others
/// which floor is in view.
class CameraController : public CameraBase {
public:
    static constexpr float FLOOR_LEVEL_MIN_DISTANCE_TO_MOVE = 0.2f, FLOOR_LEVEL_COMPLETE_MOVE_DISTANCE = 0.05f;     // shares of a floor's height
    static constexpr float TARGET_COMPLETE_MOVE_DISTANCE = 0.05f, CAMERA_MOVE_CLAMPING_SQR_DISTANCE = 0.0001f, ONE_METTER_UNIT = 1;
    static constexpr float STRETCHES = 3;                   // beyond the ends of a floor

    Event<> OnTryingToMoveCameraFloor;                      ///< somebody asks for another floor, whether or not there is one

    CameraFloorLevel& CurrentFloorLevel() const { return *_currentFloorLevel; }
    /// The place of the nearest one among the floors.
    int CurrentFloorLevelID() const { return _floorLevelContainer->GetNearestLevelIndex(Object().WorldPosition()); }
    CameraFloorLevelContainer& FloorLevelContainer() const { return *_floorLevelContainer; }
    bool IsIdle() const { return _state == CameraControllerState::Idle; }
    bool IsMovingVertically() const { return _state == CameraControllerState::SnappingToFloorLevel; }
    bool IsMoving() const { return !IsIdle() && _state != CameraControllerState::Locked; }
    bool IsNotLockedOrChangingFloor() const { return IsIdle() || _state == CameraControllerState::MovingManually; }

    void MoveToNextFloorLevel() { MoveToNeighbour(true); }
    void MoveToPreviousFloorLevel() { MoveToNeighbour(false); }
    void MoveToFloorLevel(CameraFloorLevel& floor);
    bool GetNextFloorLevel(Ref<CameraFloorLevel>& floor) const { return _floorLevelContainer->GetFloorLevelNeighbour(floor, *_currentFloorLevel, true); }
    bool GetPreviousFloorLevel(Ref<CameraFloorLevel>& floor) const { return _floorLevelContainer->GetFloorLevelNeighbour(floor, *_currentFloorLevel, false); }
    /// The floor nearest to there is then the current one.
    void SnapCameraToPosition(Vec3 position) override;
    /// Sideways, until it stands before the object.
    void ForceMoveToTarget(Ref<SceneObject> target);
    /// Sideways, so that something in the picture comes to its middle, as far as its room then still fills that.
    void ShowInItsRoom(Ref<SceneObject> thing);
    Vec3 GetCameraTarget() const { return {_target, Object().position.z}; }
    /// How far along the floor it is, from 0 to 1.
    float GetCameraCurrentPercent() const;
    bool IsCameraCloseToEdges() const;
    void SetState(CameraControllerState state);

private:
    void OnCreate() override;
    void OnDestroy() override;
    void OnUpdate() override;
    void Listen(bool isOn);

    void OnTouchDown(KivTouch& touch);
    void OnTouching(KivTouch& touch);
    void OnTouchUp(KivTouch& touch);
    void DecideFloor();
    void ReleaseTouches();

    void OnGotoPlayables(std::shared_ptr<Data::IEntry>) { SetState(CameraControllerState::Idle); }
    void OnCameraToHouseArea(Ref<HouseArea> area);
    void OnReachHouseArea(Ref<HouseArea> area);

    void BeginVerticalMove();
    void MoveToNeighbour(bool isNext);
    void ArriveAt(CameraFloorLevel& floor);
    void TellFloor() const;                                 // to the dialogues
    void TellSettled();
    void CheckArrival(Vec2 away);
    void ClampTarget();
    void AlignAtOnce();
    Box Bounds() const;                                     // of the target
    Vec2 HalfView() const;

    Ref<CameraFloorLevel> _currentFloorLevel, _targetFloorLevel;
    Ref<CameraFloorLevelContainer> _floorLevelContainer;
    bool _onlyMoveAlongAxes = true;                         // else fingers move it any way, and never to another floor
    float _cameraLerp = 9;                                  // shares of the way a second
    float _cameraMaxSpeed = 12;                             // units a frame
    float _rollOutSpeed = 10;                               // of the last step of a finger
    float _firstRoom = 0;                                   // its width, and that of all others: a window that can't show all of it begins at its left end

    CameraControllerState _state = CameraControllerState::Idle;
    Vec2 _target{0}, _step{0}, _cameraOffset{0};
    float _stretch = 0;
    std::optional<int> _currentTouchId;
    Vec2 _startTouchPosition{0}, _lastTouchPosition{0};     // pixels
    double _lastMoved = 0;
    bool _isTouchDistanceChecked = false, _isTouchVertical = false;
    bool _cameraMovingVertically = false;                   // the end of that is still to be told

    BOOST_DESCRIBE_CLASS(CameraController, (CameraBase), (MoveToNextFloorLevel, MoveToPreviousFloorLevel, ForceMoveToTarget), (),
        (_currentFloorLevel, _floorLevelContainer, _onlyMoveAlongAxes, _cameraLerp, _cameraMaxSpeed, _rollOutSpeed, _firstRoom))
};

}

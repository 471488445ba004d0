/*
 * Eases the camera towards _target, while _state says what moves it. Touch handlers and the other
 * movers change both; OnUpdate then goes a share of the way, and CheckArrival ends the state and
 * sends the messages about it. _currentFloorLevel decides the bounds of the target, so it has to
 * be set before OnCreate and changed before the target is clamped. While a room is shown, the
 * glide of CameraBase takes over and this component is switched off.
 */
#include "CameraController.h"
#include "CameraControllerTouchCalculator.h"
#include "ICameraBlocker.h"
#include "SortedRaycaster.h"
#include "common/input/KivInput.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/catalogue/AccessibleContent.h"
#include "game/shell/catalogue/GlobalKeys.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(CameraBlocker);
COMPONENT(CameraController);

static constexpr double RESTS = 0.1;                        // seconds; a finger that stays so long throws nothing

void CameraController::OnCreate() {
    // The base goes first, as HalfView needs the zoom values it caches. TellFloor comes after
    // AlignAtOnce because it reads the floor from where the camera stands.
    CameraBase::OnCreate();
    _target = Object().WorldPosition();
    _cameraOffset = HalfView();
    // A room 16 wide and a half view of 6 move the target 2 to the left, so the picture starts at
    // the room's left end.
    _target.x -= std::max(_firstRoom / 2 - _cameraOffset.x, 0.0f);
    AlignAtOnce();
    TellFloor();
    Listen(true);
}

void CameraController::OnDestroy() {
    CameraBase::OnDestroy();
    Listen(false);
}

void CameraController::Listen(bool isOn) {
    if (const auto input = KivInput::Instance()) {
        const auto listen = [&](auto& event, auto operation) { isOn ? event.Add(this, operation) : event.Remove(this, operation); };
        listen(input->OnTouchDown, &CameraController::OnTouchDown);
        listen(input->OnTouching, &CameraController::OnTouching);
        listen(input->OnTouchUp, &CameraController::OnTouchUp);
    }
    const auto hear = [&](MessageID message, auto operation) {
        if (isOn) MessageCenter::Instance().AddUniqueEventListener(message, this, operation);
        else MessageCenter::Instance().RemoveEventListener(message, this, operation);
    };
    hear(MessageID::House_ShowGameMenu, &CameraController::ReleaseTouches);
    hear(MessageID::House_HideGameMenu, &CameraController::ReleaseTouches);
    hear(MessageID::House_Start_GotoPlayables, &CameraController::OnGotoPlayables);
    hear(MessageID::House_CameraToHouseArea, &CameraController::OnCameraToHouseArea);
    hear(MessageID::House_OnCameraReachHouseArea, &CameraController::OnReachHouseArea);
    hear(MessageID::House_CameraSnapToPosition, &CameraController::SnapCameraToPosition);
}

// The end of a vertical move is told on the change to Idle. Other states leave the flag as it is,
// so a drag that turns into a floor change still counts as one move.
void CameraController::SetState(CameraControllerState state) {
    if (std::exchange(_state, state) != state && state == CameraControllerState::Idle && std::exchange(_cameraMovingVertically, false))
        MessageCenter::Instance().TriggerEvent(MessageID::House_CameraVerticalMoveEnd, Ref<SceneObject>());
}

// Where it may go

/// Once it has zoomed in.
Vec2 CameraController::HalfView() const {
    // Scales the present view until both zoomed-in values fit: a half view of (4, 2) with size 3
    // and width 5 gives max(1.5, 1.25) = 1.5, hence (6, 3).
    const Vec2 half = Camera->Frame().Size() / 2.0f;
    return half * std::max(_cachedZoomInSize / half.y, _cachedZoomInWidth / half.x);
}

// Reaches from the lower neighbour to the upper one, so a drag can leave the floor; at the end of
// the list the neighbour is the current floor itself. Half a floor of 20 less half a view of 6
// leaves 4 to either side. A floor smaller than the view leaves 0, not a box turned inside out.
Box CameraController::Bounds() const {
    Ref<CameraFloorLevel> lower, upper;
    GetPreviousFloorLevel(lower);
    GetNextFloorLevel(upper);
    const BoxCollider& floor = _currentFloorLevel->FloorCollider();
    const Vec2 spare = max(floor.Size() / 2.0f, _cameraOffset) - _cameraOffset;
    return {Vec2(lower->Object().WorldPosition()) + floor.Offset() - spare, Vec2(upper->Object().WorldPosition()) + floor.Offset() + spare};
}

float CameraController::GetCameraCurrentPercent() const {
    const Box bounds = Bounds();
    return bounds.to.x > bounds.from.x ? (_target.x - bounds.from.x) / (bounds.to.x - bounds.from.x) : 0;
}

bool CameraController::IsCameraCloseToEdges() const {
    const Box bounds = Bounds();
    const float x = Object().WorldPosition().x;
    return x - bounds.from.x < ONE_METTER_UNIT || bounds.to.x - x < ONE_METTER_UNIT;
}

void CameraController::ClampTarget() {
    const Box bounds = Bounds();
    _target = clamp(_target, bounds.from, bounds.to);
    _stretch = 0;
}

void CameraController::AlignAtOnce() {
    ClampTarget();
    Object().SetWorldPosition({_target, Object().WorldPosition().z});
}

// Fingers

void CameraController::OnTouchDown(KivTouch& touch) {
    if (_currentTouchId || touch.isOverUI) return;
    if (SortedRaycaster::RaycastForwardUnsorted<ICameraBlocker>(Camera->ToWorld(touch.touchPosition, 0), {}, SortedRaycaster::BIG_DISTANCE)) return;
    _currentTouchId = touch.fingerId;
    _startTouchPosition = _lastTouchPosition = touch.touchPosition;
    _step = Vec2(0);
    _isTouchDistanceChecked = _isTouchVertical = false;
}

void CameraController::OnTouching(KivTouch& touch) {
    if (!IsEnabled() || _currentTouchId != touch.fingerId || touch.touchPhase != TouchPhase::Moved || !IsNotLockedOrChangingFloor()) return;
    if (!_isTouchDistanceChecked) {
        using namespace CameraControllerTouchCalculator;
        if (ScreenDistanceToCm(distance(_startTouchPosition, touch.touchPosition)) < MIN_DISTANCE_IN_CENTIMETERS) return;
        _isTouchDistanceChecked = true;
        _isTouchVertical = IsVertical(GetDirection(_startTouchPosition, touch.touchPosition));
        if (_isTouchVertical) BeginVerticalMove();
    }
    const Vec2 last = std::exchange(_lastTouchPosition, touch.touchPosition);
    // Old place minus new one, so the house follows the finger: a drag to the left carries the
    // camera to the right.
    _step = Camera->ToWorld(last, 0) - Camera->ToWorld(touch.touchPosition, 0);
    if (_onlyMoveAlongAxes) (_isTouchVertical ? _step.x : _step.y) = 0;
    const Box bounds = Bounds();
    // The stretch is part of the wish, so a finger that turns back uses it up first. With an end
    // at 10 and a target of 9.5, a step of 2 gives target 10 and stretch 1.5; a step of -1 then
    // leaves 10 and 0.5.
    const Vec2 wish = _target + Vec2(_stretch, 0) + _step;
    _target = clamp(wish, bounds.from, bounds.to);
    _stretch = std::clamp(wish.x - _target.x, -STRETCHES, STRETCHES);
    _lastMoved = World::Get().time.real;
    _state = CameraControllerState::MovingManually;
}

void CameraController::OnTouchUp(KivTouch& touch) {
    if (_currentTouchId != touch.fingerId) return;
    _currentTouchId.reset();
    _stretch = 0;
    if (_state != CameraControllerState::MovingManually) return;
    if (World::Get().time.real - _lastMoved > RESTS) _step = Vec2(0);
    if (_onlyMoveAlongAxes && _isTouchVertical) return DecideFloor();
    _target += _rollOutSpeed * _step;
    ClampTarget();
}

// On a floor 10 high, a drag of 1.5 is a share of 0.15 and goes back; one of -3 is -0.3 and asks
// for the floor below.
void CameraController::DecideFloor() {
    const float height = _currentFloorLevel->Object().WorldPosition().y;
    const float share = (_target.y - height) / _currentFloorLevel->FloorCollider().Size().y;
    if (std::abs(share) < FLOOR_LEVEL_MIN_DISTANCE_TO_MOVE) _target.y = height;
    else MoveToNeighbour(share > 0);
}

void CameraController::ReleaseTouches() {
    if (const auto input = KivInput::Instance()) input->EndTouches();
}

// On its way

void CameraController::BeginVerticalMove() {
    _cameraMovingVertically = true;
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraVerticalMoveStart);
}

void CameraController::MoveToNeighbour(bool isNext) {
    OnTryingToMoveCameraFloor();
    Ref<CameraFloorLevel> floor;
    if (IsNotLockedOrChangingFloor() && _floorLevelContainer->GetFloorLevelNeighbour(floor, *_currentFloorLevel, isNext)) MoveToFloorLevel(*floor);
}

void CameraController::MoveToFloorLevel(CameraFloorLevel& floor) {
    if (_currentFloorLevel == Ref(floor)) return;
    if (!_cameraMovingVertically) BeginVerticalMove();      // not by a finger
    _targetFloorLevel = floor;
    _state = CameraControllerState::SnappingToFloorLevel;
    // Lets the finger go, so the rest of its touch is ignored. The current floor stays the old one
    // until ArriveAt.
    _currentTouchId.reset();
    _stretch = 0;
    _target.y = floor.Object().WorldPosition().y;
}

void CameraController::ForceMoveToTarget(Ref<SceneObject> target) {
    if (!target) {
        Log::Error("The camera was sent to something that is no object of the scene.", Object().Path());
        return SetState(CameraControllerState::Idle);
    }
    _state = CameraControllerState::ForceToTarget;
    _target.x = target->WorldPosition().x;
    // The clamp may stop the camera short of the object; CheckArrival measures the way to the
    // clamped target, so the state still ends.
    ClampTarget();
}

void CameraController::ShowInItsRoom(Ref<SceneObject> thing) {
    const float x = thing->WorldPosition().x;
    if (!IsNotLockedOrChangingFloor() || std::abs(x - Object().WorldPosition().x) > _cameraOffset.x) return;
    // Rooms are centred on multiples of _firstRoom. With a width of 16 and a half view of 6, a
    // thing at 21 lies in the room around 16 with spare 2, so the target is 18 and the view ends
    // at 24, the room's edge.
    const float room = _firstRoom > 0 ? std::round(x / _firstRoom) * _firstRoom : x, spare = std::max(_firstRoom / 2 - _cameraOffset.x, 0.0f);
    _target.x = std::clamp(x, room - spare, room + spare);
    ClampTarget();
    _state = CameraControllerState::MovingManually;         // as if a finger had thrown it there, which another may stop
}

void CameraController::OnUpdate() {
    if (const Vec2 view = HalfView(); distance(view, _cameraOffset) > 0.001f) {        // the window has another size
        _cameraOffset = view;
        AlignAtOnce();
    }
    if (_state == CameraControllerState::Locked) return;
    const Vec2 goal = _target + Vec2(_stretch, 0), place = Object().WorldPosition(), way = goal - place;
    // At 60 frames a second and a lerp of 9 this is 0.15 of the way; the cap at 1 keeps a long
    // frame from overshooting.
    Vec2 step = way * std::min(float(World::Get().time.delta) * _cameraLerp, 1.0f);
    if (length(step) > _cameraMaxSpeed) step *= _cameraMaxSpeed / length(step);
    Object().SetWorldPosition({place + step, Object().WorldPosition().z});
    CheckArrival(abs(way - step));
}

/// Whoever waits for the camera hears a little before it stands still.
void CameraController::CheckArrival(Vec2 away) {
    switch (_state) {
    case CameraControllerState::MovingManually:
        if (_currentTouchId || dot(away, away) >= CAMERA_MOVE_CLAMPING_SQR_DISTANCE) return;
        SetState(CameraControllerState::Idle);
        return TellSettled();
    case CameraControllerState::SnappingToFloorLevel:
        // For a floor 10 high this is within 0.5 units. The target floor is cleared before
        // ArriveAt sends its messages.
        if (away.y < FLOOR_LEVEL_COMPLETE_MOVE_DISTANCE * _targetFloorLevel->FloorCollider().Size().y) ArriveAt(*std::exchange(_targetFloorLevel, nullptr));
        return;
    case CameraControllerState::ForceToTarget:
        if (away.x < TARGET_COMPLETE_MOVE_DISTANCE) SetState(CameraControllerState::Idle);
        return;
    default: return;
    }
}

// The order matters: the bounds need the new floor, and listeners to the floor message find the
// camera idle and the dialogue variable already set.
void CameraController::ArriveAt(CameraFloorLevel& floor) {
    _currentFloorLevel = floor;
    ClampTarget();
    SetState(CameraControllerState::Idle);
    TellFloor();
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_CameraChangedFloor);
    TellSettled();
}

void CameraController::TellFloor() const { Dialogue::GlobalVariables::Set(GlobalKeys::FloorIndex, CurrentFloorLevelID()); }

void CameraController::TellSettled() { MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_CameraMovingEnds, CurrentFloorLevelID()); }

// The modes of the house

void CameraController::OnCameraToHouseArea(Ref<HouseArea> area) {
    const bool isLeaving = !area || area->Type() == HouseAreaType::NONE;
    // Starts from where the glide left the camera, or it would run back to its old target.
    if (isLeaving) _target = Object().WorldPosition();
    SetEnabled(isLeaving);
}

void CameraController::OnReachHouseArea(Ref<HouseArea>) {
    if (!IsIdle()) return;
    _target = Object().WorldPosition();
    ClampTarget();
}

void CameraController::SnapCameraToPosition(Vec3 position) {
    _target = position;
    _targetFloorLevel = nullptr;
    _currentTouchId.reset();
    const auto before = _currentFloorLevel;
    // The floor comes before AlignAtOnce, whose bounds depend on it. ArriveAt tells of the changed
    // floor and of the stop; without a change just the stop is told.
    _floorLevelContainer->TryGetFloor(_floorLevelContainer->GetNearestLevelIndex(position), _currentFloorLevel);
    AlignAtOnce();
    if (_currentFloorLevel != before) return ArriveAt(*_currentFloorLevel);
    SetState(CameraControllerState::Idle);
    TellSettled();
}

}

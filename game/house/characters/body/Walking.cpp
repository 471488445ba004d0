// The part of a character's body that walks.
#include "ActorBridge.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/decision/ActorDecision.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;

// Nobody is at full pace with the first step, nor stands at once: feet would slide. In units a second, and of those more each second.
static constexpr float FASTER = 5, SLOWER = 3.5f, SLOWEST = 0.4f, STOPS = 9;
static constexpr char TURNS[] = "TurnOut", TURNED[] = "TurnIn";
static constexpr double WHOLE = 0.25;               // of the second: from here on it is as wide as ever, and its feet stay where they are

// Works out a signed wanted velocity, brings _velocity toward it within a limit, and ends the walk
// once this frame's step covers the distance left.
void ActorBridge::Move(float seconds) {
    const Vec3 here = Object().WorldPosition();
    // Measured along the walking direction, so it is positive on either side: from 3 to 1 with
    // direction -1 it is 2. It turns negative once the destination has been passed.
    const float left = _isWalking ? WalkingDirection() * (WalkingDestination() - here.x) : 0;
    const auto animator = _modelInfo ? _modelInfo->Animator() : nullptr;
    const bool isOnFoot = !animator || animator->Tag() == "Idle" || animator->Tag() == "walk";         // and not in the middle of a gesture or on a seat
    if (_isTurning && animator && isOnFoot && animator->State() != TURNS) Trigger("turn");
    const bool isWhole = !animator || animator->State() != TURNED || animator->Progress() > WHOLE;
    // The root is the highest speed from which SLOWER still stops within the distance left: 1.75
    // units allow 3.5 a second. SLOWEST keeps the last stretch from taking ever longer, and the
    // inner max keeps a negative distance out of the root.
    const float wanted = _isWalking && !_isTurning && isOnFoot && isWhole ? WalkingDirection() * std::min(WalkingSpeed(), std::max(SLOWEST, std::sqrt(2 * SLOWER * std::max(left, 0.0f)))) : 0;
    if (wanted == 0 && _velocity == 0) return;
    const float change = (wanted == 0 ? STOPS : FASTER) * seconds;
    // A lower speed in the same direction is taken at once, because the braking curve above has
    // already spread it out. Speeding up, stopping and reversing are limited: at 0.1 seconds a
    // frame, a start from 0 gives 0.5, and a stop from 2 gives 1.1.
    _velocity = std::abs(wanted) < std::abs(_velocity) && wanted * _velocity > 0 ? wanted : _velocity + std::clamp(wanted - _velocity, -change, change);
    // Without the test of wanted, a body still sliding after its walk was called off would count
    // as arrived, since left is 0 then.
    const bool isThere = wanted != 0 && WalkingDirection() * _velocity * seconds >= left;
    Object().SetWorldPosition({isThere ? WalkingDestination() : here.x + _velocity * seconds, here.y, here.z});
    if (isThere) EndWalk(true);
}

// The velocity counts too, because a walk that was broken off still slides for a few frames.
bool ActorBridge::IsStill() const { return !_isWalking && !_isTurning && _velocity == 0 && (!_modelInfo || _modelInfo->Animator()->Tag() == "Idle"); }

// Returns the expected seconds until arrival, without those for turning, speeding up and braking:
// a delay of 0.5 and 6 units at speed 2 give 3.5.
float ActorBridge::WalkToX(float x, Callback onReached, bool exactly) {
    StopTimeline();
    x = Reachable(x);
    // A walk still waiting for its delay would otherwise start later and take over the
    // destination. Its callback is not called, as it joins the list just when the walk starts.
    _walkCoroutine.Stop();
    if (IsAbout(_walkDelay, 0) || _isWalking) WalkImmediatelyToX(x, std::move(onReached), exactly);
    else _walkCoroutine = Start(WalkWithDelayToX(x, std::move(onReached), exactly));
    return _walkDelay + std::abs(Object().WorldPosition().x - x) / WalkingSpeed();
}

Routine ActorBridge::WalkWithDelayToX(float x, Callback onReached, bool exactly) {
    AWAIT(Seconds(_walkDelay));
    WalkImmediatelyToX(x, std::move(onReached), exactly);
}

void ActorBridge::WalkImmediatelyToX(float x, Callback onReached, bool exactly) {
    const float here = Object().WorldPosition().x;
    Set("WalkingDestination", x);
    Set("WalkingDirection", x >= here ? 1 : -1);
    Face(here < x);
    // A new destination in the middle of a walk keeps the callbacks gathered so far; they are all
    // called on arrival at the new one.
    if (onReached) _onItemReached.push_back(std::move(onReached));
    Trigger("StartWalking");
    Set("WalkingToExactPoint", exactly);
    _isWalking = true;
}

// Lets a walk go on if the round is no longer than the distance left, and otherwise moves the
// destination nearer. The new distance is what braking needs, the reverse of the root in Move: a
// velocity of 2 gives 4 / 7, about 0.57 units. The min keeps the destination from moving farther
// away.
void ActorBridge::EndRound(float length) {
    if (!_isWalking || WalkingToExactPoint()) return;
    const float here = Object().WorldPosition().x, left = WalkingDirection() * (WalkingDestination() - here);
    if (length <= left) return;
    Set("WalkingDestination", here + WalkingDirection() * std::min(left, _velocity * _velocity / (2 * SLOWER)));
}

// Without arrival the waiting callbacks are dropped and the velocity is kept, so that Move brings
// the body to rest at the rate of STOPS.
void ActorBridge::EndWalk(bool hasArrived) {
    _walkCoroutine.Stop();
    _actor->SetGoingTo(Object().WorldPosition());
    if (hasArrived) _velocity = 0;
    if (!std::exchange(_isWalking, false)) return;
    Set("WalkingDirection", 0);
    // Emptied before the calls, so that a callback which starts another walk can leave its own for
    // that walk.
    const auto waiting = std::exchange(_onItemReached, {});
    if (hasArrived)
        for (const auto& call : waiting) call();
    _actor->OnStopMoving();
}

void ActorBridge::DoWalkingAnimationIndefinetely(bool isActive) {
    _modelInfo->Animator()->Play("StartWalking");
    if (const auto& stage = _modelInfo->Stage()) {
        stage->Stop();
        stage->SetEnabled(false);
    }
    // A destination at the end of the float range keeps the distance left from running out; when
    // inactive, the present place is the destination.
    const float far = std::numeric_limits<float>::max();
    Set("WalkingDestination", !isActive ? Object().WorldPosition().x : WalkingDirection() > 0 ? far : -far);
}

void ActorBridge::PlaceToX(Ref<SceneObject> place) {
    if (!place) return Log::Error("PlaceToX: the argument is not a scene object to walk to", Object().Path());
    const Vec3 here = Object().WorldPosition();
    Object().SetWorldPosition({place->WorldPosition().x, here.y, here.z});
    _velocity = 0;
    StopWalking();
}

// Turning

void ActorBridge::FaceTo(float direction) {
    // Zero counts as left, so the direction is 1 or -1 here and never 0.
    direction = direction < 0.0001f ? -1 : 1;
    Set("WalkingDirection", direction);
    Set("WalkingDestination", Object().WorldPosition().x);
    Face(direction > 0);
}

void ActorBridge::FaceTo(Ref<SceneObject> thing) {
    if (!thing) return Log::Error("FaceTo: the argument is not a scene object", Object().Path());
    FaceTo(thing->WorldPosition().x - Object().WorldPosition().x);
}

// Nothing changes if the wanted side is already shown or already being turned to. Facing right, a
// call for left starts a turn, and a call for right before the flip withdraws it.
void ActorBridge::Face(bool isRight) {
    if (!_modelInfo || ((_modelInfo->Object().scale.x > 0) == isRight) != _isTurning) return;
    _isTurning = !_isTurning;                       // or it changes its mind before it has turned
    _velocity = 0;
}

// The flip waits for the turning state and uses up the pending turn, so a second call for the same
// turn does not flip the model back.
void ActorBridge::Mirror(std::string state) {
    if (state != TURNS || !std::exchange(_isTurning, false)) return;
    float& side = _modelInfo->Object().scale.x;
    side = -side;
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ActorDirectionChangedToRightSide, side > 0, MessageReceiverID{ActorId()});
}

}

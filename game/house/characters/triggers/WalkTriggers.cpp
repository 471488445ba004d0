/*
 * Sends actors on walks: strolls, trips to a resting place, and returns to the picture after the
 * camera has moved. A wait or a signal opens the trigger, which then works out the target and
 * writes it into the Args of the state before returning that state. Targets are compared with
 * where the other actors are going, so that two do not choose the same spot. If nothing suits, a
 * stroll tries again in the next frame, while a pastime or a rest waits anew.
 */
#include "WalkTriggers.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/house/characters/body/ActorBridge.h"
#include "game/house/characters/states/RestingState.h"
#include "game/house/characters/states/WalkingStates.h"
#include "game/house/world/camera/CameraFloorLevel.h"
#include "game/house/world/camera/SortedRaycaster.h"
#include "game/house/world/toys/BaseActivity.h"

namespace KivoWorld::House {

using namespace Core::Helpers::Extensions;
COMPONENT(WanderTrigger);
COMPONENT(PastimeTrigger);
COMPONENT(RestTrigger);
COMPONENT(RemainInComfortZoneTrigger);
COMPONENT(RemainInComfortZoneWhileGoingToItemTrigger);

static constexpr float ROOM_FOR_ONE = 1.9f, TOO_NEAR = 1.4f;        // units
static constexpr float ENDS_EARLY = 0.7f;           // units that a walk may fall short of, since it ends with a whole round of steps
static constexpr float MARGIN = 0.11f;              // of the picture's width

/// The x of the picture's left and right edge at somebody's depth, moved inwards by a share of the screen's width.
struct Edges {
    float left, right;
    // A negative share gives points outside the picture, which ComfortZoneCheck uses for where an
    // actor comes in.
    Edges(const Vec3& at, float inwards)
        : left(CameraExtensions::GetWorldLeftEdge(*Camera::Main(), at.z, inwards).x), right(CameraExtensions::GetWorldRightEdge(*Camera::Main(), at.z, inwards).x) {}
};

void WanderTrigger::OnCreate() {
    RandomWaitTrigger::OnCreate();
    AssertStateToEnter<WalkingState>();
    if (const auto body = Object().GetAbove<KivRaycastReceiver>()) body->OnTouchAndRelease.Add(this, &WanderTrigger::OnTapped);
}

void WanderTrigger::OnTapped(KivRaycastHit hit) {
    const SceneObject& self = hit.raycastReceiver->Object();
    // Looks on from the point that was hit. Another receiver there means that the actor hides
    // something, and the x is kept until a stroll leads away from it.
    for (const auto& thing : SortedRaycaster::RaycastForwardUnsorted<KivRaycastReceiver>(hit.worldPosition, {}, SortedRaycaster::BIG_DISTANCE).targets)
        if (&thing->Object() != &self) _inTheWay = hit.worldPosition.x;
}

/// A share of the way from left to right, at least 'least' away from where somebody is.
static float PlaceAwayFrom(float here, float least) {
    Random& random = The<Random>();
    // The room on each side; a negative one rules that side out. With 'least' no more than 0.5, at
    // least one side has room. At 0.2 with 0.3 the left has -0.1, so the result lies between 0.5
    // and 1.
    const float toLeft = here - least, toRight = 1 - here - least;
    const bool goesLeft = toLeft < 0 ? false : toRight < 0 ? true : random.Chance(0.5f);
    return goesLeft ? random.Between(0.0f, toLeft) : 1 - random.Between(0.0f, toRight);
}

/// Nobody else stands there or is on the way to it, nor a toy that the child plays with: that is nearer to the viewer than everybody.
static bool IsFree(const ActorDecision& actor, int floor, float x, float room = ROOM_FOR_ONE) {
    const auto toy = ActivityManager::Instance().CurrentActivity();
    const Vec3 place = toy ? toy->Object().WorldPosition() : Vec3(0);
    if (toy && std::abs(place.x - x) < room && World::Get().First<CameraFloorLevelContainer>()->GetNearestLevelIndex(place) == floor) return false;
    return std::ranges::none_of(ActorBridge::All(), [&](const auto& body) {
        const ActorDecision& other = *body->Actor();
        return &other != &actor && other.CurrentFloor == floor && std::abs(other.GoingTo().x - x) < room;
    });
}

Ref<ActorState> WanderTrigger::TriggeredState() {
    const Vec3 here = _actor->Bridge()->Standing();
    // Nobody stays behind another
    const auto state = !_inTheWay && IsFree(*_actor, _actor->CurrentFloor, here.x, TOO_NEAR) ? RandomWaitTrigger::TriggeredState() : StateToEnter;
    // Being in the way opens the trigger without a wait; otherwise the countdown decides, and it
    // runs only in such frames.
    if (!state) return nullptr;
    const Edges edges(here, _percentageOffScreen);
    // Narrow means less than 2 * 1.9 + 0.7 = 4.5 units, where 1.4 units between two actors are
    // enough.
    const float width = edges.right - edges.left, room = width < 2 * ROOM_FOR_ONE + ENDS_EARLY ? TOO_NEAR : ROOM_FOR_ONE;       // a narrow picture has less
    // Converts to a share of the width and back. With edges at -4 and 4, an actor at 0 has the
    // share 0.5; at a distance of 0.3 it gets 0 to 0.2 or 0.8 to 1, so x is -4 to -2.4 or 2.4 to 4
    // before Reachable adjusts it.
    const float x = _actor->Bridge()->Reachable(edges.left + width * PlaceAwayFrom((here.x - edges.left) / width, _minWanderDistance));
    if (!IsFree(*_actor, _actor->CurrentFloor, x, room) || (_inTheWay && std::abs(*_inTheWay - x) < TOO_NEAR)) return nullptr;       // another place in the next frame
    // Forgotten only once a place is found, so a failed try stays urgent.
    _inTheWay.reset();
    static_cast<WalkingState&>(*state).Args = {_actor->CurrentFloor, here, _actor->CurrentFloor, {x, here.y, here.z}};
    return state;
}

// To pass the time

Ref<ActorState> PastimeTrigger::TriggeredState() {
    const auto state = RandomWaitTrigger::TriggeredState();
    // Uses state, which may be null: it must run only after the test for null in the next line.
    // Names match by their beginning, so another actor in "Read 2" blocks "Read", but not the
    // other way round.
    const auto isDone = [&](const auto& body) { return body->Actor()->CurrentState() && body->Actor()->CurrentState()->Object().name.starts_with(state->Object().name); };
    if (!state || std::ranges::none_of(ActorBridge::All(), isDone)) return state;
    // Without a new wait the trigger would stay open and start the pastime as soon as the other
    // one ends.
    ResetTrigger();
    return nullptr;
}

void RestTrigger::OnCreate() {
    RandomWaitTrigger::OnCreate();
    AssertStateToEnter<GoToItemState>();
}

Ref<RestPlace> RestTrigger::FindPlace() const {
    const auto floors = World::Get().First<CameraFloorLevelContainer>();
    const Camera& camera = *Camera::Main();
    const int floor = _actor->CurrentFloor;
    auto places = World::Get().All<RestPlace>();
    std::erase_if(places, [&](const auto& place) {
        const Vec3 at = place->Object().WorldPosition();
        // The bits of For are matched against the actor's id: with For at 6, id 2 may rest there
        // and id 1 may not. Without floor levels no place is left.
        return !(int(place->For) & _actor->Bridge()->ActorId()) || !floors || floors->GetNearestLevelIndex(at) != floor || !Vector3Extensions::IsInsideCameraX(at, camera, MARGIN) || !IsFree(*_actor, floor, at.x, TOO_NEAR);
    });
    return places.empty() ? nullptr : ListExtensions::RandomEntry(places);
}

Ref<ActorState> RestTrigger::TriggeredState() {
    const auto state = RandomWaitTrigger::TriggeredState();
    if (!state) return nullptr;
    const auto place = FindPlace();
    if (!place) {
        // Waits again before the next search, which goes through all places and actors.
        ResetTrigger();
        return nullptr;
    }
    ItemToReachInfo way;
    way.Position = place->Object().WorldPosition();
    way.Come = way.ReachExactPosition = true;
    // Runs on arrival, long after this method has returned, so it holds its own copies. Args must
    // be set before the state is changed.
    way.OnPositionReached = [actor = _actor, resting = _restingState, place] {
        resting->Args = place;
        actor->ChangeState(resting);
    };
    static_cast<GoToItemState&>(*state).Args = way;
    return state;
}

// Where the child sees it

void RemainInComfortZoneTrigger::OnCreate() {
    SignalTrigger::OnCreate();
    AssertStateToEnter<WalkingState>();
}

Ref<ActorState> RemainInComfortZoneTrigger::TriggeredState() {
    const auto state = SignalTrigger::TriggeredState();
    if (!state) return nullptr;
    // Who comes first goes further in, and the next one starts behind: nobody needs to pass another.
    HousePositionChange& walk = static_cast<WalkingState&>(*state).Args;
    // Points from the target towards the middle of the picture and is 1.9 + 0.7 = 2.6 units long.
    // With the camera at 0 and the target at -4 it is +2.6.
    const float step = std::copysign(ROOM_FOR_ONE + ENDS_EARLY, Camera::Main()->Object().WorldPosition().x - walk.To.x);
    const auto meets = [&](auto is) { return std::ranges::any_of(ActorBridge::All(), [&](const auto& body) { return body != _actor->Bridge() && is(*body); }); };
    // Somebody outside the comfort zone who is enabled and not already walking on the target
    // floor.
    const auto isYetToCome = [&](const ActorBridge& other) {
        const bool isOnItsWay = other.Actor()->IsInWalkingState() && other.Actor()->CurrentFloor == walk.ToFloor;
        return !other.IsIn(VisibilityZone::COMFORT) && !other.IsDisabled() && !isOnItsWay;
    };
    const float edge = walk.To.x;
    // Leaves the place at the edge to those who follow, with one step however many they are. From
    // -4 the target becomes -1.4, and if that is taken, 1.2.
    if (meets(isYetToCome)) walk.To.x += step;
    while (!IsFree(*_actor, walk.ToFloor, walk.To.x)) walk.To.x += step;
    // The edge is then used even if another is already there.
    if (!Vector3Extensions::IsInsideCameraX(walk.To, *Camera::Main(), MARGIN)) walk.To.x = edge;         // a narrow picture has no room for all
    // A start that is not where the actor stands is moved outwards by whole steps while another
    // stands within 1.9 units of it.
    const auto isThere = [&](const ActorBridge& other) { return other.Actor()->CurrentFloor == walk.ToFloor && std::abs(other.Standing().x - walk.From.x) < ROOM_FOR_ONE; };
    while (walk.From != _actor->Bridge()->Standing() && meets(isThere)) walk.From.x -= step;
    ResetTrigger();                                 // once for each time that its state is entered
    return state;
}

// Plans the walk back into the picture and raises the signal; TriggeredState later shifts both
// ends to make room for others. It returns without a signal if the actor is well placed or on its
// way to such a place.
void RemainInComfortZoneTrigger::ComfortZoneCheck(int cameraFloor) {
    const Camera& camera = *Camera::Main();
    ActorBridge& body = *_actor->Bridge();
    const Vec3 here = body.Standing(), goal = _actor->IsInWalkingState() ? _actor->GoingTo() : here;
    if (body.IsIn(VisibilityZone::COMFORT)) {
        if (!_actor->IsInWalkingState()) return;
        // The actor is still seen well but is about to walk out of the picture, so it stops where
        // it is.
        if (!Vector3Extensions::IsInsideCameraX(goal, camera, 0)) return body.StopWalking();
    }
    // The walk ends at an edge of 'in' and, if the actor is far off, starts at an edge of 'out'.
    const Edges in(here, body.PresentationZonePercentage()), out(here, -body.PercentageOffScreenToEnter());
    const float middle = camera.Object().WorldPosition().x;
    const int floor = _actor->CurrentFloor;
    HousePositionChange walk{floor, here, cameraFloor, goal};
    if (cameraFloor == floor) {
        const bool isLeft = goal.x < middle;
        if (isLeft ? goal.x >= in.left : goal.x <= in.right) return;
        // Shortens a long way: with out.left at -7, an actor at -20 starts from -7, while one at
        // -5 starts from where it is.
        walk.From.x = isLeft ? std::max(here.x, out.left) : std::min(here.x, out.right);
        walk.To.x = isLeft ? in.left : in.right;
    } else {
        // It comes in from the side on which the centre of the floor lies.
        const bool comesFromRight = middle < CameraFloorLevelContainer::GetFloorCenter(cameraFloor).x;
        walk.From.x = comesFromRight ? out.right : out.left;
        walk.To.x = comesFromRight ? in.right : in.left;
        // Both ends are already at the height of the camera's floor: from floor 0 to 2 they rise
        // by two floor distances, and the walk itself is level.
        walk.From.y = walk.To.y = here.y + float(cameraFloor - floor) * CameraFloorLevelContainer::DistanceBetweenFloors();
    }
    static_cast<WalkingState&>(*StateToEnter).Args = walk;
    _isSignalled = true;
}

void RemainInComfortZoneWhileGoingToItemTrigger::TriggerStart(ActorDecision& actor) {
    RemainInComfortZoneTrigger::TriggerStart(actor);
    // Must come before the cast below, which does not check the type.
    AssertState<GoToItemState>(actor.CurrentState());
    goToItemState = static_cast<GoToItemState*>(actor.CurrentState().Get());
}

void RemainInComfortZoneWhileGoingToItemTrigger::ComfortZoneCheck(int cameraFloor) {
    if (!Vector3Extensions::IsInsideCameraFrustum(goToItemState->ItemPosition(), *Camera::Main(), 0)) RemainInComfortZoneTrigger::ComfortZoneCheck(cameraFloor);
}

}

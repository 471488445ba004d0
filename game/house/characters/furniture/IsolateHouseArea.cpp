/*
 * Moves the house into and out of furnishing a room, by messages. Snap chooses a room, announces
 * it with House_CameraToHouseArea and starts SendAway, which walks the heroes out and then reports
 * the room as ready. The same message with an empty area ends it all: OnGoingToArea stops that
 * routine and fetches the heroes back. _currentArea and _actorsOut carry the state between these
 * steps, while the arrows and the other small components just listen to the messages or send them.
 */
#include "IsolateHouseArea.h"
#include "engine/data/Describe.h"
#include "framework/core/base/KivBase.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/characters/walking/ItemToReachInfo.h"

namespace KivoWorld::House {

using Core::Input::Directions, Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
COMPONENT(IsolateHouseArea);
COMPONENT(GoToHouseAreaBroadcaster);
COMPONENT(GoToHouseAreaArrow);
COMPONENT(OnHouseAreaChanged);

static constexpr float STROLLS = 1.5f, HURRIES = 4;  // units a second
static constexpr double ASKS_AGAIN = 1;             // seconds, in which a hero may have been held up

// One shared bit is enough, so a combined value may stand on either side.
static bool Has(Directions all, Directions one) { return int(all) & int(one); }
// An empty area counts as NONE, which is how the end of furnishing is told.
static HouseAreaType TypeOf(const Ref<HouseArea>& area) { return area ? area->Type() : HouseAreaType::NONE; }

void IsolateHouseArea::OnCreate() {
    Listen(true);
    if (const auto framework = World::Get().First<Kiv::Base::KivBase>()) framework->OnIsOnScreen.Add(this, &IsolateHouseArea::OnFrameworkModuleOnScreen);
}
void IsolateHouseArea::OnDestroy() { Listen(false); }

// One list serves both adding and removing, so a message entered here is also given up in
// OnDestroy.
void IsolateHouseArea::Listen(bool isOn) {
    const auto hear = [&]<class... Args>(MessageID message, void (IsolateHouseArea::*action)(Args...)) {
        if (isOn) MessageCenter::Instance().AddUniqueEventListener(message, this, action);
        else MessageCenter::Instance().RemoveEventListener(message, this, action);
    };
    hear(MessageID::House_OnCameraReachHouseArea, &IsolateHouseArea::OnReachHouseArea);
    hear(MessageID::House_CameraToHouseArea, &IsolateHouseArea::OnGoingToArea);
    hear(MessageID::House_CameraToHouseAreaDirection, &IsolateHouseArea::OnGoingToDirection);
    hear(MessageID::House_ShowGameMenu, &IsolateHouseArea::Exit);
    hear(MessageID::House_OnDraggingThrowables, &IsolateHouseArea::OnDraggingThrowables);
    hear(MessageID::House_OnDraggingActor, &IsolateHouseArea::OnDraggingActor);
}

void IsolateHouseArea::Snap() {
    const auto camera = World::Get().First<CameraController>();
    // While a room is being furnished this does nothing, so a second SendAway is not started
    // beside the first.
    if (_houseCustomizationEnabled || _draggingThrowables || _draggingActor || !camera->IsIdle()) return;
    const Vec3 here = Camera::Main()->Object().WorldPosition();
    // Depth is left out. With the camera at x = 3 and rooms centred at x = 0 and x = 8 on the same
    // height, the distances are 3 and 5, and the first room is taken.
    const auto away = [&](const Ref<HouseArea>& area) { return distance(Vec2(area->Center()), Vec2(here)); };
    const auto nearest = std::ranges::min_element(_areas, {}, away);
    if (nearest == _areas.end()) return Log::Error("No valid positions provided on the CameraSnapToCloserX component of " + Object().name, Object().Path());
    const Ref<HouseArea> area = *nearest;
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_GoToItemCancelled);
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraZoomOut);
    // Keeps the arrows hidden if the camera arrives while heroes are still inside, for
    // GoToHouseAreaArrow::Show looks at this. SendAway sets it again and repeats the arrival.
    area->IsReadyForCustomize = false;
    _currentArea = area;
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraToHouseArea, area);
    // Comes after the message, because OnActorsOut takes nobody until OnGoingToArea has set
    // _houseCustomizationEnabled.
    _sendingAway = Start(SendAway());
}

/// On the other floor, or beyond the edge with all of its body.
bool IsolateHouseArea::IsGone(const ActorBridge& body) {
    // The negative margin lies outside the picture. ComeBack uses the same one, so a hero
    // reappears at the border where he counted as gone.
    return body.Actor()->CurrentFloor != World::Get().First<CameraController>()->CurrentFloorLevelID() ||
           !Core::Helpers::Extensions::Vector3Extensions::IsInsideCameraX(body.Object().WorldPosition(), *Camera::Main(), -body.PercentageOffScreenToEnter());
}

/// Until both are out: who goes somewhere else, or was held up on his way, is asked again.
Routine IsolateHouseArea::SendAway() {
    // Starting from 0, the first pass asks at once. Asked at second 10, they are asked again from
    // second 11 on; in between, each frame only looks for who has gone.
    for (double next = 0; _actorsOut.size() < ActorBridge::All().size();) {
        const bool isTime = World::Get().time.now >= next;
        if (isTime) next = World::Get().time.now + ASKS_AGAIN;
        for (const auto& body : ActorBridge::All()) {
            if (std::ranges::find(_actorsOut, body) != _actorsOut.end()) continue;
            // Whoever is already heading for the neighbouring room's centre, the x that ShowOut
            // sends, is not disturbed. _currentArea is read anew each time, as it may change
            // during the wait.
            if (IsGone(*body)) OnActorsOut(*body);
            else if (isTime && body->Actor()->GoingTo().x != _currentArea->ContiguosArea()->Center().x) ShowOut(*body);
        }
        AWAIT(NextFrame());
    }
    // Set before the message, since the arrows check it when they hear of the arrival.
    _currentArea->IsReadyForCustomize = true;
    MessageCenter::Instance().TriggerEvent(MessageID::House_OnCameraReachHouseArea, _currentArea);
}

void IsolateHouseArea::ShowOut(ActorBridge& body) const {
    // He keeps this speed until OnGoingToArea gives everybody the slower one back.
    body.Set("WalkingSpeed", HURRIES);
    ItemToReachInfo way;
    way.Position = _currentArea->ContiguosArea()->Center();
    way.Come = way.ReachExactPosition = true;
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ComeHereItemClicked, way, MessageReceiverID{body.ActorId()});
}

void IsolateHouseArea::OnActorsOut(ActorBridge& body) {
    // Once the rooms have been left nobody may be put away any more.
    if (!_houseCustomizationEnabled) return;
    // Noted at once, though he is switched off later, so that SendAway counts him and passes him
    // over in the next frame.
    _actorsOut.push_back(body);
    After(0, this, [this, body = Ref(body)] {       // it is still on its way into another state
        if (!body || !std::ranges::count(_actorsOut, body)) return;         // or called back already
        body->Actor()->DisableActor();
        body->Object().SetActive(false);
    });
}

// Going on from one room to the next only changes _currentArea; the heroes stay out. All below the
// return is for leaving the rooms.
void IsolateHouseArea::OnGoingToArea(Ref<HouseArea> area) {
    _houseCustomizationEnabled = TypeOf(area) != HouseAreaType::NONE;
    if (_houseCustomizationEnabled) {
        _currentArea = area;                        // the child may have furnished enough before the camera gets there
        return;
    }
    // Stopped before the list is cleared; otherwise it would find nobody out and ask them all to
    // go again.
    _sendingAway.Stop();
    // SendAway may have been cut short before it could set this.
    if (_currentArea) _currentArea->IsReadyForCustomize = true;
    // Also calls off the delayed switching off in OnActorsOut, which looks for its hero in this
    // list.
    _actorsOut.clear();
    for (const auto& body : ActorBridge::All()) body->Set("WalkingSpeed", STROLLS);
    for (const auto& body : ActorBridge::All())
        if (!body->Object().IsActive() || body->IsDisabled() || !body->IsIn(VisibilityZone::CAMERA)) ComeBack(*body);
        else if (body->Actor()->IsInWalkingState()) body->Actor()->EnableActor();       // he need not go any more
}

/// From beyond the edge, where the next room is.
void IsolateHouseArea::ComeBack(ActorBridge& body) const {
    namespace CameraExtensions = Core::Helpers::Extensions::CameraExtensions;
    const Vec3 here = body.Object().WorldPosition();
    // Without a current room, or with none to its left, he comes from the right.
    const bool isLeft = _currentArea && Has(_currentArea->HouseDirections(), Directions::LEFT);
    const auto edge = isLeft ? CameraExtensions::GetWorldLeftEdge : CameraExtensions::GetWorldRightEdge;
    // Only x changes; he keeps his height and depth.
    body.Object().SetWorldPosition({edge(*Camera::Main(), here.z, -body.PercentageOffScreenToEnter()).x, here.y, here.z});
    // Undoes the two steps of OnActorsOut in reverse order.
    body.Object().SetActive(true);
    body.Actor()->EnableActor();
}

void IsolateHouseArea::OnGoingToDirection(Directions direction) {
    // A direction in which this room has no neighbour is ignored.
    if (!_currentArea || !Has(_currentArea->HouseDirections(), direction)) return;
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraToHouseArea, Has(Directions::HORIZONTAL, direction) ? _currentArea->ContiguosArea() : _currentArea->VerticalArea());
}

void IsolateHouseArea::Exit() {
    // The menu and the framework call this at any time, so outside the rooms it must not send the
    // camera anywhere.
    if (!_houseCustomizationEnabled) return;
    // The cleaning up is done by OnGoingToArea, which hears this too.
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraToHouseArea, Ref<HouseArea>());
    MessageCenter::Instance().TriggerEvent(MessageID::House_CameraZoomIn);
}

void IsolateHouseArea::GoBack() {
    if (_houseCustomizationEnabled) Exit();
    else _nothingToLeave();
}

// Arrows

void GoToHouseAreaArrow::OnCreate() {
    _arrow->SetActive(false);
    MessageCenter::Instance().AddEventListener(MessageID::House_CameraToHouseArea, this, &GoToHouseAreaArrow::Hide);
    MessageCenter::Instance().AddEventListener(MessageID::House_OnCameraReachHouseArea, this, &GoToHouseAreaArrow::Show);
}

void GoToHouseAreaArrow::Show(Ref<HouseArea> area) {
    // For an empty area, or one not ready yet, the arrow stays as Hide left it.
    if (area && area->IsReadyForCustomize) _arrow->SetActive(Has(area->HouseDirections(), _direction));
}

void GoToHouseAreaBroadcaster::Broadcast() {
    if (_direction != Directions::NONE) MessageCenter::Instance().TriggerEvent(MessageID::House_CameraToHouseAreaDirection, _direction);
    else MessageCenter::Instance().TriggerEvent(MessageID::House_CameraToHouseArea, Ref<HouseArea>());
}

void OnHouseAreaChanged::OnCreate() { MessageCenter::Instance().AddEventListener(MessageID::House_CameraToHouseArea, this, &OnHouseAreaChanged::OnGoingToArea); }
// With NONE as its type, the first event fires when the child leaves the rooms.
void OnHouseAreaChanged::OnGoingToArea(Ref<HouseArea> area) { (TypeOf(area) == _houseAreaType ? _onGoingToThisHouseArea : _onGoingToDifferentHouseArea)(); }

}

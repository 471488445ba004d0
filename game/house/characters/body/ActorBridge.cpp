/*
 * Keeps a register of bodies by actor id and passes requests on to whatever model a body has at
 * the moment: parameters to its animator, clips to its sound sources, timelines to its stage,
 * glances to its eyes. A body enters the register when it is created and reads its animation names
 * from the actor database when it starts. Each update counts down the mouth, reports talking and
 * moves the body; the late update then settles its distance from the camera. Gestures that need
 * the eyes still run as two routines, one after the other.
 */
#include "ActorBridge.h"
#include "engine/data/Describe.h"
#include "engine/motion/Shadow.h"
#include "game/core/helpers/CameraExtensions.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/decision/ActorDecision.h"
#include "game/house/world/camera/CameraController.h"
#include "game/house/world/camera/CameraFloorLevel.h"
#include "game/house/world/items/DraggingItemManager.h"
#include "game/shell/databases/ActorDatabase.h"
#include "game/shell/databases/BarkDatabase.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;
using Database::Resource;
COMPONENT(ActorBridgeBase);
COMPONENT(ActorBridge);

static constexpr float TIME_MOUTH_CLOSE = 0.55f;    // seconds that it stays open
static constexpr double DELAY_GET_ANIMATOR_INFO_TIME = 0.2;
static constexpr float GESTURE_BLEND = 0.12f;
static constexpr float HALF_A_BODY = 1;            // unit that is always in the picture, also in a narrow one

/// The bodies in the house, by actor id.
struct Cast { std::map<int, Ref<ActorBridge>> bodies; };

// A body that is ending counts as absent even while its entry remains, so a new one with the same
// id can already take its place.
Ref<ActorBridge> ActorBridge::GetActor(int actorId) {
    const auto& all = The<Cast>().bodies;
    const auto found = all.find(actorId);
    return found == all.end() || !found->second || found->second->IsEnding() ? nullptr : found->second;
}

std::vector<Ref<ActorBridge>> ActorBridge::All() {
    std::vector<Ref<ActorBridge>> all;
    for (const auto& [id, body] : The<Cast>().bodies)
        if (GetActor(id)) all.push_back(body);
    return all;
}

void ActorBridge::OnCreate() {
    if (!_actor) _actor = Get<ActorDecision>();
    if (!_actor)
        throw std::runtime_error("ActorDecision instance was not assigned to the ActorBridge component of " + Object().name +
                                 "!... Assign it or add the component to be assigned automatically.");
    // Checked before registering, since the assignment below would silently replace the other
    // body's entry.
    if (GetActor(ActorId()))
        throw std::runtime_error("More than a single actor with the actor ID " + std::to_string(ActorId()) + " is in the scene, please remove the duplicates!");
    The<Cast>().bodies[ActorId()] = this;
    _walksAt = Object().WorldPosition().z;
    // SetModelInfo does nothing for the model that is already there, so a model assigned from the
    // start gets its listener here.
    if (_modelInfo && _modelInfo->Animator()) _modelInfo->Animator()->left.Add(this, &ActorBridge::Mirror);
    EyesTrack(true);
}

void ActorBridge::OnStart() {
    if (const auto* record = Resource::ActorDatabase()->Get(ActorId())) _animationsMap = record->AnimatorStates;
    // Tells listeners the first direction, as no turn has announced one yet. Without a model, or
    // with a scale of 0 or more, that is right.
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_ActorDirectionChangedToRightSide, !_modelInfo || _modelInfo->Object().scale.x >= 0, MessageReceiverID{ActorId()});
}

void ActorBridge::OnDestroy() {
    auto& bodies = The<Cast>().bodies;
    // The entry may by now belong to a successor with the same id, which must stay registered.
    if (const auto own = bodies.find(ActorId()); own != bodies.end() && own->second == Ref(this)) bodies.erase(own);
}

void ActorBridge::OnUpdate() {
    const float passed = float(World::Get().time.delta);
    if (_mouthOpened > 0) {
        // Stops at exactly 0, and that value is still sent, so the mouth ends fully closed. At
        // 0.05 left and 0.1 passed it sends 0, and later frames send nothing.
        _mouthOpened = std::clamp(_mouthOpened - passed, 0.0f, TIME_MOUTH_CLOSE);
        Set("MouthOpening", _mouthOpened);
    }
    const bool isTalking = _modelInfo && _modelInfo->VoiceSource() && _modelInfo->VoiceSource()->IsTalking();
    // The parameter is sent only in the frame in which talking begins or ends.
    if (std::exchange(_isTalking, isTalking) != isTalking) Set("talking", isTalking);
    Move(passed);
}

// Runs after the updates, so a z that they changed is put right in the same frame; x and y stay as
// they are. A resting distance takes precedence over the walking one.
void ActorBridge::OnLateUpdate() {
    const Vec3 here = Object().WorldPosition();
    const float z = _restsAt.value_or(_walksAt);
    if (here.z != z) Object().SetWorldPosition({here.x, here.y, z});
}

bool ActorBridge::IsIdleState() const { return _actor->CurrentState() == _idleState; }
bool ActorBridge::IsDisabled() const { return _actor->CurrentState() == _disableState; }

// Its model

void ActorBridge::SetModelInfo(Ref<ModelInfo> model) {
    // Going on with the same model would hide it and show it again. A different one must not be
    // null, as it is shown at once.
    if (model == _modelInfo) return;
    if (_modelInfo) {
        _modelInfo->Object().SetActive(false);
        // The old animator must let go while it is still at hand; otherwise a hidden model could
        // go on mirroring the body.
        if (_modelInfo->Animator()) _modelInfo->Animator()->left.Remove(this, &ActorBridge::Mirror);
    }
    _modelInfo = model;
    _modelInfo->Object().SetActive(true);
    if (_modelInfo->Animator()) _modelInfo->Animator()->left.Add(this, &ActorBridge::Mirror);
}

// Without a model or animator each parameter reads as 0, so such a body counts as not walking.
float ActorBridge::Number(const char* parameter) const { return _modelInfo && _modelInfo->Animator() ? _modelInfo->Animator()->Number(parameter) : 0; }
void ActorBridge::Set(const std::string& parameter, float value) {
    if (_modelInfo && _modelInfo->Animator()) _modelInfo->Animator()->Set(parameter, value);
}

// Needs a model with an animator, and the names that OnStart loads. An index outside the list
// throws; a negative one does too, as it turns into a huge unsigned number.
void ActorBridge::PlayAnimation(int index) { _modelInfo->Animator()->CrossFade(_animationsMap.at(std::size_t(index)), GESTURE_BLEND); }

void ActorBridge::PlayChangingOutfit() {
    Trigger("ChangingOutfit");
    // A second change of outfit starts the wait anew, so the first one cannot measure its movement
    // too early.
    _delayGetAnimatorInfoCoroutine.Stop();
    _delayGetAnimatorInfoCoroutine = Start(StopEyeTrack());
}

// Where it is seen

const CameraController& ActorBridge::Camera() const {
    if (!_camController) _camController = World::Get().First<CameraController>();
    if (!_camController) throw std::runtime_error("There is no Camera Controller in the scene!... Please add one.");
    return *_camController;
}

// False on any floor but the one that the camera shows. CAMERA uses no inset; the other zones use
// their share of the width, but at least one unit. With a share of 0.1, a picture 8 units wide
// gives 1 / 8 = 0.125, and one 20 wide keeps 0.1, as 1 / 20 is less.
bool ActorBridge::IsIn(VisibilityZone zone) const {
    if (_actor->CurrentFloor != Camera().CurrentFloorLevelID()) return false;
    using namespace Core::Helpers::Extensions;
    const Vec3 here = _modelInfo->Object().WorldPosition();
    const ::Camera& camera = *::Camera::Main();
    if (zone == VisibilityZone::CAMERA) return Vector3Extensions::IsInsideCameraX(here, camera, 0);
    const float width = CameraExtensions::GetWorldRightEdge(camera, here.z, 0).x - CameraExtensions::GetWorldLeftEdge(camera, here.z, 0).x;
    const float inset = zone == VisibilityZone::COMFORT ? _comfortZonePercentage : _presentationZonePercentage;
    return Vector3Extensions::IsInsideCameraX(here, camera, std::max(inset, HALF_A_BODY / width));
}

void ActorBridge::ComfortZoneCheck() {
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_CameraMovingEnds, Camera().CurrentFloorLevelID());
}

// Off the floor

void ActorBridge::LeaveFloor(int floorsHigher) {
    // The first call takes the present height as the floor; later ones count from the remembered
    // floor, not from where the body is carried. With floors 4 apart and a floor at 0, one higher
    // gives 4, and a further call with 0 keeps 4. Repeated calls add up until the floor is reset.
    SetFloor(_floor.value_or(Object().WorldPosition().y) + float(floorsHigher) * CameraFloorLevelContainer::DistanceBetweenFloors());
}

void ActorBridge::SetFloor(std::optional<float> height) {
    _floor = height;
    if (const auto shadow = _modelInfo ? _modelInfo->Object().GetBelow<Shadow>(true) : nullptr) shadow->floor = height;
}

Vec3 ActorBridge::Standing() const {
    const Vec3 here = Object().WorldPosition();
    // Uses the walking distance even while the body rests at another one.
    return {here.x, _floor.value_or(here.y), _walksAt};
}

// Eating

void ActorBridge::OnMouthHovered() {
    // Each further hover while idle renews the full time, so the mouth stays open as long as food
    // is near. In other states only the message goes out, and the state decides.
    if (IsIdleState()) _mouthOpened = TIME_MOUTH_CLOSE;
    else MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_FoodInMouthDectected, MessageReceiverID{ActorId()});
}

void ActorBridge::SetMouthActive(bool isActive) {
    if (_modelInfo && _modelInfo->MouthCollider()) _modelInfo->MouthCollider()->SetEnabled(isActive);
}

// Voice and sounds

void ActorBridge::PlaySound(Ref<AudioClip> clip) {
    const auto& source = _modelInfo->SoundSource();
    source->Stop();
    source->clip = clip;
    source->Play();
}

void ActorBridge::PlayVoice(Ref<AudioClip> clip) {
    InteruptVoice();
    if (const auto& voice = _modelInfo->VoiceSource()) voice->Say(clip);
}

void ActorBridge::InteruptVoice() {
    if (const auto& voice = _modelInfo->VoiceSource(); voice && voice->IsTalking()) voice->Stop();
}

// The movement starts first, so it plays even when the line or its clip is missing. With
// MouthBlendShape the clip goes to the voice, which makes the body count as talking; otherwise it
// is a plain sound.
void ActorBridge::PlayBark(const Database::Base::BarkEntry& entry) {
    PlayAnimation(entry.AnimationIndex);
    if (!entry.Db) return Log::Error("for some reason the db is missing on a bark, reopen the editor to fix: " + entry.LocalizationKey, Object().Path());
    const auto* line = entry.Db->Database.GetCacheEntry(entry.LocalizationKey);
    const auto clip = line ? line->GetLocalizedClip() : nullptr;
    if (!clip) return Log::Warning("one localized entry is empty, check clips are not missing: " + entry.LocalizationKey, Object().Path());
    entry.MouthBlendShape ? PlayVoice(clip) : PlaySound(clip);
}

// Timelines

bool ActorBridge::IsPlayingTimeline() const { return _modelInfo && _modelInfo->Stage() && _modelInfo->Stage()->IsPlaying(); }

// Points into the database's own record, so the caller must not keep it beyond a change of that
// list.
const Database::Base::Timeline* ActorBridge::GetTimeline(const std::string& name) const {
    const auto* record = Resource::ActorDatabase()->Get(ActorId());
    if (!record) return nullptr;
    const auto found = std::ranges::find(record->Timelines, name, &Database::Base::Timeline::Name);
    return found == record->Timelines.end() ? nullptr : &*found;
}

double ActorBridge::PlayTimeline(const std::string& name) {
    const auto* timeline = GetTimeline(name);
    if (!timeline) return 0;
    PlayTimeline(timeline->Playable);
    return timeline->Playable->Length();
}

void ActorBridge::PlayTimeline(Ref<Timeline> timeline) { _modelInfo->Stage()->Play(timeline); }
void ActorBridge::PlayBarkTimeline(const Database::Base::TimelineBark& bark) { PlayTimeline(bark.Asset); }
void ActorBridge::StopTimeline() {
    if (_modelInfo && _modelInfo->Stage()) _modelInfo->Stage()->Stop();
}

// Eyes

void ActorBridge::EyesTrack(bool isOn) {
    if (!_modelInfo || !_modelInfo->Eyes()) return;
    isOn ? _modelInfo->Eyes()->ListenItemDragging() : _modelInfo->Eyes()->UnListenItemDragging();
}

Routine ActorBridge::StopEyeTrack() {
    EyesTrack(false);
    // An earlier routine that is still waiting would switch the eyes on in the middle of this
    // movement.
    _delayEnableEyeTrackCoroutine.Stop();
    AWAIT(Seconds(DELAY_GET_ANIMATOR_INFO_TIME));
    _delayEnableEyeTrackCoroutine = Start(DelayEnableEyesTrack(_modelInfo->Animator()->Length()));
}

Routine ActorBridge::DelayEnableEyesTrack(double seconds) {
    AWAIT(Seconds(seconds));
    EyesTrack(true);
    // A drag that began while the eyes were not listening went unnoticed, so it is picked up here.
    if (const auto dragged = DraggingItemManager::Instance().LastDraggable()) _modelInfo->Eyes()->StartTrack(dragged->Object());
}

void ActorBridge::LookAt(Ref<SceneObject> thing) {
    const auto& eyes = _modelInfo->Eyes();
    if (!thing) return Log::Error("LookAt: the argument is not a scene object", Object().Path());
    // Eyes that already follow something keep it; a new target does not replace it.
    if (!eyes->IsTracking()) eyes->StartTrack(*thing);
}

void ActorBridge::StopLookingAt() {
    _modelInfo->Eyes()->StopTrack();
    // What is being dragged gets the eyes back, as LookAt may have held them when the drag began.
    if (const auto dragged = DraggingItemManager::Instance().LastDraggable()) _modelInfo->Eyes()->StartTrack(dragged->Object());
}

// In the child's hand

void ActorBridge::SetDraggableDelegate(std::function<bool()> isDraggable, std::function<void(bool)> enableDraggable, Callback forceStopDragging) {
    _isDraggable = std::move(isDraggable);
    _enableDraggable = std::move(enableDraggable);
    _forceStopDragging = std::move(forceStopDragging);
}

void ActorBridge::EnableDraggable(bool isOn) {
    // Lets go first, so that a character in the hand is not left hanging when dragging is
    // disabled.
    if (!isOn) ForceStopDragging();
    if (_enableDraggable) _enableDraggable(isOn);
}

// A scene without the container is an error and throws; an unknown floor merely gives null.
Ref<KivPlane> ActorBridge::FindDragPlane() const {
    const auto floors = World::Get().First<CameraFloorLevelContainer>();
    if (!floors) throw std::runtime_error("There is no Camera Floor Level Container in the scene!... Please add one.");
    Ref<CameraFloorLevel> floor;
    return floors->TryGetFloor(_actor->CurrentFloor, floor) ? floor->FloorDragPlane() : nullptr;
}

}

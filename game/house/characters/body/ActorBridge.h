#pragma once
#include "ModelInfo.h"

class KivPlane;

namespace KivoWorld::House {

class ActorDecision;
class ActorState;
class CameraController;
class CameraFloorLevelContainer;
namespace Database::Base { struct BarkEntry; struct Timeline; struct TimelineBark; }

/// How far inside the picture something must be.
enum class VisibilityZone { CAMERA = 0, COMFORT = 1, PRESENTATION = 2 };
BOOST_DESCRIBE_ENUM(VisibilityZone, CAMERA, COMFORT, PRESENTATION)

/// Whoever can be spoken to by an actor id: the position of the record in the actor database.
class ActorBridgeBase : public Component {
public:
    int ActorId() const { return _actorId; }
    void SetActorId(int actorId) { _actorId = actorId; }

private:
    int _actorId = -1;

    BOOST_DESCRIBE_CLASS(ActorBridgeBase, (Component), (), (), (_actorId))
};

/// A character's body: it walks, turns, looks, eats, speaks and plays timelines, whatever model it has now. What it is asked to do by
/// names, numbers and events leads through here.
class ActorBridge : public ActorBridgeBase {
public:
    using Callback = std::function<void()>;

    /// Null if nobody has that id.
    static Ref<ActorBridge> GetActor(int actorId);
    static std::vector<Ref<ActorBridge>> All();
    const Ref<ActorDecision>& Actor() const { return _actor; }

    // Its states by what they are for.
    const Ref<ActorState>& IdleState() const { return _idleState; }
    const Ref<ActorState>& CatchHatSate() const { return _catchHatSate; }
    const Ref<ActorState>& WearOutfitState() const { return _wareOutfitState; }
    const Ref<ActorState>& DressingState() const { return _dressingSate; }
    const Ref<ActorState>& DisableState() const { return _disableState; }
    bool IsIdleState() const;
    bool IsDisabled() const;

    /// Puts the model in the place of the one that it has.
    void SetModelInfo(Ref<ModelInfo> model);
    const Ref<ModelInfo>& Model() const { return _modelInfo; }

    // Parameters of the model's state machine.
    bool IsWalking() const { return Number("walking") != 0; }
    float WalkingDestination() const { return Number("WalkingDestination"); }
    float WalkingDirection() const { return Number("WalkingDirection"); }
    float WalkingSpeed() const { return Number("WalkingSpeed"); }
    bool WalkingToExactPoint() const { return Number("WalkingToExactPoint") != 0; }
    void Set(const std::string& parameter, float value);
    void SetAnimationBool(const std::string& parameter, bool isOn) { Set(parameter, isOn); }
    /// A movement by its place in the actor's record.
    void PlayAnimation(int index);
    void PlayCatchingHat() { Trigger("CatchHat"); }
    void PlayPrepareToCatchHat() { Trigger("PrepareCatchHat"); }
    void PlayChangingOutfit();

    /// Walks along the floor, after a moment if it stands. The callback comes when it has arrived, never when the walk ends before. Not
    /// 'exactly' means that it may stop at the end of a round of steps. Returns the seconds that it will take.
    float WalkToX(float x, Callback onReached = {}, bool exactly = false);
    /// The place that is nearest to it where the character may walk.
    float Reachable(float x) const { return std::clamp(x, _minX, _maxX); }
    void WalkImmediatelyToX(float x, Callback onReached, bool exactly);
    /// Ends the walk wherever it is.
    void StopWalking() { EndWalk(false); }
    void StopMovingButKeepWalking() { _isWalking = false; }
    /// A round of steps of this length is over. If one more would lead too far, and need not lead exactly there, it stops short of its goal.
    void EndRound(float length);
    void DoWalkingAnimationIndefinetely(bool isActive);
    void PlaceToX(Ref<SceneObject> place);
    /// It is up in the air or on a seat: its shadow stays on the floor, as many floors higher as it is carried.
    void LeaveFloor(int floorsHigher = 0);
    void ReachFloor() { SetFloor({}); StayAt(); }
    /// The place on the floor: below it while it is up.
    Vec3 Standing() const;
    /// Keeps its distance from the camera, whoever carries it; without one, that in which it walks.
    void StayAt(std::optional<float> z = {}) { _restsAt = z; }
    /// It neither walks, turns nor is in the middle of a gesture.
    bool IsStill() const;
    void FaceTo(float direction);
    void FaceTo(Ref<SceneObject> thing);

    bool IsIn(VisibilityZone zone) const;
    /// Everybody looks anew whether they are where the child sees them.
    void ComfortZoneCheck();
    float PercentageOffScreenToEnter() const { return _percentageOffScreenToEnter; }
    float PresentationZonePercentage() const { return _presentationZonePercentage; }

    bool IsMouthOpen() const { return _mouthOpened > 0; }
    /// Food is near.
    void OnMouthHovered();
    void SetMouthActive(bool isActive);

    void PlaySound(Ref<AudioClip> clip);
    void PlayVoice(Ref<AudioClip> clip);
    void InteruptVoice();
    bool IsTalking() const { return _isTalking; }
    void PlayBark(const Database::Base::BarkEntry& entry);

    bool IsPlayingTimeline() const;
    /// Null if the actor's record has none of that name.
    const Database::Base::Timeline* GetTimeline(const std::string& name) const;
    /// Returns its length.
    double PlayTimeline(const std::string& name);
    void PlayTimeline(Ref<Timeline> timeline);
    void PlayBarkTimeline(const Database::Base::TimelineBark& bark);
    void StopTimeline();

    void EyesTrack(bool isOn);
    /// Eyes off what is dragged, until the present movement is over.
    Routine StopEyeTrack();
    Routine DelayEnableEyesTrack(double seconds);
    void LookAt(Ref<SceneObject> thing);
    void StopLookingAt();

    // What the component that lets children carry the character hands over.
    void SetDraggableDelegate(std::function<bool()> isDraggable, std::function<void(bool)> enableDraggable, Callback forceStopDragging);
    void SetTweeningDelegate(Callback killPositionSequence) { _killPositionSequence = std::move(killPositionSequence); }
    bool IsDraggable() const { return _isDraggable && _isDraggable(); }
    void EnableDraggable(bool isOn);
    void ForceStopDragging() { if (_forceStopDragging) _forceStopDragging(); }
    void KillPositionSequence() { if (_killPositionSequence) _killPositionSequence(); }
    /// Of the floor that it is on; null if there is none.
    Ref<KivPlane> FindDragPlane() const;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDestroy() override;
    void Move(float seconds);
    void EndWalk(bool hasArrived);
    Routine WalkWithDelayToX(float x, Callback onReached, bool exactly);
    void SetFloor(std::optional<float> height);
    void Face(bool isRight);
    /// The model is mirrored in the middle of its turn, when it is seen from the edge.
    void Mirror(std::string state);
    float Number(const char* parameter) const;
    void Trigger(const char* parameter) { Set(parameter, 1); }
    const CameraController& Camera() const;

    Ref<ActorDecision> _actor;
    Ref<ModelInfo> _modelInfo;
    Ref<ActorState> _idleState, _catchHatSate, _wareOutfitState, _dressingSate, _disableState;
    float _comfortZonePercentage = 0.1f, _presentationZonePercentage = 0.1f, _percentageOffScreenToEnter = 0.1f;       // of the screen's width
    float _walkDelay = 0;
    float _minX = std::numeric_limits<float>::lowest(), _maxX = std::numeric_limits<float>::max();

    mutable Ref<CameraController> _camController;
    std::vector<Callback> _onItemReached;
    Routine _walkCoroutine, _delayEnableEyeTrackCoroutine, _delayGetAnimatorInfoCoroutine;
    std::vector<std::string> _animationsMap;
    std::function<bool()> _isDraggable;
    std::function<void(bool)> _enableDraggable;
    Callback _forceStopDragging, _killPositionSequence;
    float _velocity = 0;                            // units a second, to the right
    float _mouthOpened = 0;
    std::optional<float> _floor;                    // below it, while it is up
    float _walksAt = 0;                             // z
    std::optional<float> _restsAt;
    bool _isWalking = false, _isTurning = false, _isTalking = false;

    BOOST_DESCRIBE_CLASS(ActorBridge, (ActorBridgeBase),
        (PlayCatchingHat, PlayPrepareToCatchHat, PlayChangingOutfit, StopWalking, PlaceToX, (void (Ref<SceneObject>)) FaceTo, LookAt, StopLookingAt, StopTimeline,
         InteruptVoice, ComfortZoneCheck, SetMouthActive), (),
        (_actor, _modelInfo, _idleState, _catchHatSate, _wareOutfitState, _dressingSate, _disableState, _comfortZonePercentage, _presentationZonePercentage,
         _percentageOffScreenToEnter, _walkDelay, _minX, _maxX))
};

}

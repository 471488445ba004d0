#pragma once
#include "engine/motion/Spline.h"
#include "engine/motion/StateMachine.h"
#include "game/actions/InvokableGroup.h"

// Groups whose targets move side by side, each with its own delay and time. Targets on inactive objects are left alone.

namespace KivoWorld::Playables {

struct MoveData {
    Ref<StateMachine> Animator;
    std::string AnimationName;                      ///< a flag of that machine: on while it moves
    Ref<SceneObject> MoveTransform;
    Vec3 TargetPosition{0};                         ///< beside its parent's other children
    float Delay = 0, TweenTime = 0;
    Ease EaseUsed = Ease::Linear;
    BOOST_DESCRIBE_CLASS(MoveData, (), (Animator, AnimationName, MoveTransform, TargetPosition, Delay, TweenTime, EaseUsed), (), ())
};

class GroupMove : public InvokableGroup {
public:
    void InvokeAction() override;
    float GetInvokableTime() const override;
    void ResetDestinationPositions(const std::vector<PositionRow>& positionRows) override;
    void SetDestination(int index, Vec3 position) { _moveEntries[std::size_t(index)].TargetPosition = position; }

private:
    std::vector<MoveData> _moveEntries;
    std::vector<Routine> _delayInvokes;

    BOOST_DESCRIBE_CLASS(GroupMove, (InvokableGroup), (SetDestination), (), (_moveEntries))
};

struct RotateData {
    Ref<SceneObject> RotateTransform;
    Angles FinalRotation;
    float Delay = 0, TweenTime = 0;
    Ease EaseUsed = Ease::Linear;
    Event<> _onComplete;
    BOOST_DESCRIBE_CLASS(RotateData, (), (RotateTransform, FinalRotation, Delay, TweenTime, EaseUsed, _onComplete), (), ())
};

/// The short way round.
class GroupRotate : public InvokableGroup {
public:
    void InvokeAction() override;
    float GetInvokableTime() const override;
    void ResetDestinationPositions(const std::vector<PositionRow>& positionRows) override;

private:
    std::vector<RotateData> _rotateEntries;

    BOOST_DESCRIBE_CLASS(GroupRotate, (InvokableGroup), (), (), (_rotateEntries))
};

/// Where the scale that the object has comes in.
enum class ScaleOptions { NOT_USE_ORIGINAL = 0, ORIGINAL_AS_START = 1, ORIGINAL_AS_FINAL = 2 };
BOOST_DESCRIBE_ENUM(ScaleOptions, NOT_USE_ORIGINAL, ORIGINAL_AS_START, ORIGINAL_AS_FINAL)

struct ScaleData {
    Ref<SceneObject> ScaleTransform;
    float Delay = 0;
    Playables::ScaleOptions ScaleOptions = Playables::ScaleOptions::NOT_USE_ORIGINAL;
    float StartScale = 0, FinalScale = 0, TweenTime = 0;
    Ease EaseUsed = Ease::Linear;
    Tween Change;
    BOOST_DESCRIBE_CLASS(ScaleData, (), (ScaleTransform, Delay, ScaleOptions, StartScale, FinalScale, TweenTime, EaseUsed), (), ())
};

/// Takes the first scale at once, also when the change begins later.
class GroupScale : public InvokableGroup {
public:
    void InvokeAction() override;
    float GetInvokableTime() const override;

private:
    std::vector<ScaleData> _scaleEntries;

    BOOST_DESCRIBE_CLASS(GroupScale, (InvokableGroup), (), (), (_scaleEntries))
};

/// Moves its object along a path, when it is asked to.
class TweenPath : public Component {
public:
    Ref<Spline> Path;
    float Delay = 0, Duration = 1;
    Ease EaseUsed = Ease::Linear;
    void Play();

private:
    Tween _way;

    BOOST_DESCRIBE_CLASS(TweenPath, (Component), (Path, Delay, Duration, EaseUsed, Play), (), ())
};

struct PathData {
    Ref<TweenPath> Path;
    float Delay() const { return Path->Delay; }
    float TweenTime() const { return Path->Duration; }
    BOOST_DESCRIBE_CLASS(PathData, (), (Path), (), ())
};

/// A path that is under way is not stopped.
class GroupPath : public InvokableGroup {
public:
    void InvokeAction() override;
    float GetInvokableTime() const override;

private:
    std::vector<PathData> _moveEntries;

    BOOST_DESCRIBE_CLASS(GroupPath, (InvokableGroup), (), (), (_moveEntries))
};

struct TriggerData {
    Ref<StateMachine> Animator;
    std::string AnimationName;                      ///< a flag, which is set
    float Delay = 0;
    BOOST_DESCRIBE_CLASS(TriggerData, (), (Animator, AnimationName, Delay), (), ())
};

/// They wait side by side, but the time that it tells is the sum of their delays.
class GroupTriggerAnim : public InvokableGroup {
public:
    void InvokeAction() override;
    float GetInvokableTime() const override;

private:
    std::vector<TriggerData> _animEntries;
    float _bufferTime = 0.5f;
    std::vector<Routine> _delayInvokes;

    BOOST_DESCRIBE_CLASS(GroupTriggerAnim, (InvokableGroup), (), (), (_animEntries, _bufferTime))
};

}

/*
 * Declares what moves and sounds at the end of a balance level, and the actions through which the
 * game sets it off. BalanceAnimation holds the parts and the state of the run.
 * BalanceCompleteEvent waits for its routine before it tells the goal.
 */
#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/console/Sketchbook.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Presentation { class EffectData; }

namespace KivoWorld::Playables {
class BcUpdateGoal;
class SingleSequenceAnimator;
}

namespace KivoWorld::Playables::CategoryGames::Balance {

class BalanceControl;

/// The end of a level: locks hold the scale, and Quil jogs on. At the end of the last level there is a finish line.
class BalanceAnimation : public Component, public Sketched {
public:
    // Delays and durations are in seconds. The locks end at x positions within their parents,
    // equally far to either side of 0.
    static constexpr float DELAY_TO_START_JOGGING = 0.5f, JOGGING_DURATION = 2, LEFT_LOCK_END_POSITION = -5.645f, RIGHT_LOCK_END_POSITION = 5.645f, FOOT_STEP_INTERVAL = 0.2f;

    // To be awaited. It covers the finish line if there is one, but else ends shortly before
    // Quil's run does.
    Routine PlayLevelEndAnimation();
    // These two give the seconds that it takes.
    float PlayLock();
    float PlayFinishLine();
    void PlayWalkSound();
    void StopWalkSound();
    void CreateLockEffect() const;
    void CreateFinishLineEffect() const;
    // Keeps the copy that it starts, so that StopRunEffect can find it.
    void CreateRunEffect();
    void StopRunEffect();
    void OnSketch(const Sketchbook& book) override;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void StartJogging();
    void Arrived();
    Routine Steps();

    Ref<StateMachine> _quilAnimator;
    // Both are x positions within Quil's parent: the first for the last level, the second for the
    // others.
    float _quilJoggingStopPosition = 0, _quilJoggingOutPosition = 0;
    Ref<SingleSequenceAnimator> _finishLineOne, _finishLineTwo, _LockLeft, _LockRight;
    Ref<Presentation::EffectData> _fxLock, _fxFinishLine, _fxStartRun;      // templates
    // Found in OnCreate as the parent of the animator's object, so it is not among the described
    // fields.
    Ref<SceneObject> _quil;
    Tween _sequence;
    // _showFinishLine is set in OnStart and then stays; before that it is false.
    bool _isWalking = false, _showFinishLine = false;
    Routine _footsteps;
    // The running copy of _fxStartRun, or null if there is no template.
    Ref<Presentation::EffectData> _fxRun;

    BOOST_DESCRIBE_CLASS(BalanceAnimation, (Component), (), (), (_quilAnimator, _quilJoggingStopPosition, _quilJoggingOutPosition, _finishLineOne, _finishLineTwo,
        _LockLeft, _LockRight, _fxLock, _fxFinishLine, _fxStartRun))
};

/// Plays the end, and then the level has reached its goal.
class BalanceCompleteEvent : public Invokable {
public:
    // Returns before the end has played out; the goal is told later, from the routine.
    void InvokeAction() override { Start(Complete()); }

private:
    Routine Complete();

    Ref<BcUpdateGoal> _goal;
    Ref<BalanceAnimation> _animtion;

    BOOST_DESCRIBE_CLASS(BalanceCompleteEvent, (Invokable), (), (), (_goal, _animtion))
};

// Plays a sound once its delay has passed. Each call starts a wait of its own, so two calls give
// two sounds.
class DelayInvokeSound : public Invokable {
public:
    void InvokeAction() override { PlaySound(); }
    void PlaySound() { Start(Play()); }

private:
    Routine Play();

    Ref<KivCommon::SoundInfo> _sound;
    float _delay = 0;                               // seconds

    BOOST_DESCRIBE_CLASS(DelayInvokeSound, (Invokable), (PlaySound), (), (_sound, _delay))
};

// Passes an action of the game on to the scale, whose stones can be dragged from then on.
class OnBalanceGameStart : public Invokable {
public:
    void InvokeAction() override;

private:
    Ref<BalanceControl> _balanceControl;

    BOOST_DESCRIBE_CLASS(OnBalanceGameStart, (Invokable), (), (), (_balanceControl))
};

}

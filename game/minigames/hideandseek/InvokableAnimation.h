#pragma once
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/StateMachine.h"
#include "game/actions/Invokable.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"

namespace KivoWorld::Playables::CategoryGames::HideAndSeek {

/// Lets something move: whichever of its players are set.
class InvokableAnimation : public Invokable {
public:
    void InvokeAction() override;
    void StopAnimation();

private:
    void OnCreate() override { if (_autoPlayOnAwake) InvokeAction(); }
    void OnDisable() override { StopAnimation(); }

    bool _autoPlayOnAwake = false;
    Ref<ClipPlayer> _animation;
    std::string _clipName;                          // empty: its first one
    Ref<StateMachine> _animator;                    // begins its present state anew
    Ref<SingleSequenceAnimator> _singleSequence;

    BOOST_DESCRIBE_CLASS(InvokableAnimation, (Invokable), (StopAnimation), (), (_autoPlayOnAwake, _animation, _clipName, _animator, _singleSequence))
};

}

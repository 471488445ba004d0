#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/StateMachine.h"
#include "game/core/base/IInitializable.h"

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables {

class MinigameController;
class SingleSequenceAnimator;

/// The short animation that covers the screen between two levels, games or steps. Its owner waits for the two times.
class TransitionAnimation : public Component, public Core::Base::Initializable {
public:
    float AnimInTime = 1, AnimOutTime = 0;

    void Initialize() override;
    virtual void StartTransition();
    /// Also when one of the flip-books is over.
    virtual void StopTransition();
    bool StopAnimationsAfterAnimInTime() const { return _stopAnimationsAfterAnimInTime; }

private:
    void OnEnable() override;
    void OnDisable() override;
    void Trigger(const std::string& parameter);

    bool _muteMusicOnPlay = false;
    Ref<KivCommon::SoundInfo> _transitionSound;
    bool _stopAnimationsAfterAnimInTime = false;
    std::vector<Ref<SingleSequenceAnimator>> _frameAnimations;
    std::vector<Ref<StateMachine>> _animators;
    int _soundEventId = -1;

    BOOST_DESCRIBE_CLASS(TransitionAnimation, (Component), (AnimInTime, AnimOutTime, Initialize, StartTransition, StopTransition), (),
                         (_muteMusicOnPlay, _transitionSound, _stopAnimationsAfterAnimInTime, _frameAnimations, _animators))
};

/// Sets a machine playing whenever a level ends and another follows.
class TransitionAnimationComposed : public Component, public Core::Base::Initializable {
public:
    void Register();
    void TryPlayLevelTransition();

private:
    void OnEnable() override;

    Ref<MinigameController> _controller;
    Ref<StateMachine> _animator;

    BOOST_DESCRIBE_CLASS(TransitionAnimationComposed, (Component), (), (), (_controller, _animator))
};

/// The effect that closes a transition.
class TransitionEffect : public Component {
public:
    void StartTransition();

private:
    void OnStart() override;

    Ref<KivCommon::SoundInfo> _transitionSound;
    Ref<Presentation::EffectController> _frameAnimation;

    BOOST_DESCRIBE_CLASS(TransitionEffect, (Component), (StartTransition), (), (_transitionSound, _frameAnimation))
};

}

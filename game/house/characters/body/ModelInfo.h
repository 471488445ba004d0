#pragma once
#include "EyesTracker.h"
#include "engine/motion/Director.h"
#include "engine/motion/Speech.h"
#include "engine/motion/StateMachine.h"
#include "engine/physics/Collider.h"

namespace KivoWorld::House {

/// One look of a character, with all that makes it move, see and speak. What it does not name is found on its own object.
class ModelInfo : public Component {
public:
    const Ref<StateMachine>& Animator() const { return _animator; }
    const Ref<Gaze>& EyeMotion() const { return _eyeMotion; }
    const Ref<AudioSource>& SoundSource() const { return _soundSource; }
    const Ref<Speech>& VoiceSource() const { return _voiceSource; }
    const Ref<Collider>& MouthCollider() const { return _mouthCollider; }
    const Ref<EyesTracker>& Eyes() const { return _eyes; }
    const Ref<Director>& Stage() const { return _director; }

private:
    void OnCreate() override;

    Ref<StateMachine> _animator;
    Ref<Gaze> _eyeMotion;
    Ref<AudioSource> _soundSource;
    Ref<Speech> _voiceSource;
    Ref<Collider> _mouthCollider;
    Ref<EyesTracker> _eyes;
    Ref<Director> _director;

    BOOST_DESCRIBE_CLASS(ModelInfo, (Component), (), (), (_animator, _eyeMotion, _soundSource, _voiceSource, _mouthCollider, _eyes, _director))
};

}

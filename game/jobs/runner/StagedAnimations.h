/*
 * Declares two animations that work out their TotalLength from their settings, so it can be asked
 * before they play. The oven does without a knob, glow, door or sounds where these are not set, as
 * its methods check for them. What only matters while it runs, such as the sequence, the routine
 * and the loop's id, is left out of the described members.
 */
#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"
#include "game/core/helpers/GraphicExtensions.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/tweens/SpecialAnimation.h"

namespace KivoWorld::Jobs {

/// Bakes: the knob turns and runs back, the oven glows, what is in it changes, and the door moves the other way than last time.
class OvenSequence : public Presentation::SpecialAnimation {
public:
    void StartSequence() override;
    // By default 0.5 + 3.5 + 0.5 = 4.5 seconds. TurnOff comes at _step2Time + 1.1 * _step3Time,
    // here 4.35, so _step4Time must be at least a tenth of _step3Time for the length to cover it.
    float TotalLength() const override { return _step2Time + _step3Time + _step4Time; }
    float WarmStrength() const { return _warmInside ? _warmInside->color.a : 1; }
    void SetWarmStrength(float strength) { if (_warmInside) Core::Helpers::Extensions::SetAlphaExtensions::SetAlpha(*_warmInside, strength); }

private:
    void OnCreate() override { SwitchLights(false); }
    void OnDestroy() override { _rotationSequence.Kill(); }
    void SwitchLights(bool areOn);
    void Knock();
    Routine WarmUp();
    void Cook();
    void StartBaking();
    void TurnOff();

    float _step2Time = 0.5f, _step3Time = 3.5f, _step4Time = 0.5f;      // seconds: on, baking, a margin
    Ref<Playables::SingleSequenceAnimator> _door;
    // Turned over at each TurnOff, to choose between playing the door forward and backward. Its
    // first value must fit the way the door stands in the scene.
    bool _isDoorOpen = false;
    Ref<Sprite> _warmInside;
    std::vector<Ref<Playables::SingleSequenceAnimator>> _cakesAnimations;
    std::vector<Ref<SceneObject>> _turnOnLights;
    Ref<SceneObject> _buttonToRotate, _buttonTarget;
    Ref<KivCommon::SoundInfo> _startSound, _loopSound, _finishSound;
    Sequence _rotationSequence{nullptr};
    Routine _warmUp;
    // Below 0 no loop is playing; 0 counts as a real id.
    int _loopSoundId = -1;

    BOOST_DESCRIBE_CLASS(OvenSequence, (Presentation::SpecialAnimation), (), (), (_step2Time, _step3Time, _step4Time, _door, _isDoorOpen, _warmInside, _cakesAnimations,
        _turnOnLights, _buttonToRotate, _buttonTarget, _startSound, _loopSound, _finishSound))
};

/// Characters come in, each to its place.
class CharactersWalkIn : public Presentation::SpecialAnimation {
public:
    // StartSequence uses the three references without a check, so each entry needs all of them.
    struct CharacterReference {
        std::string _walkField = "walk";            // what its state machine calls it
        Ref<SceneObject> _transform;
        Ref<StateMachine> _animator;
        Ref<SceneObject> _destination;
        BOOST_DESCRIBE_CLASS(CharacterReference, (), (_walkField, _transform, _animator, _destination), (), ())
    };
    void StartSequence() override;
    float TotalLength() const override { return _duration; }

private:
    void OnCreate() override;

    // Seconds, the same for each character however far it goes, so they all arrive together.
    float _duration = 0;
    std::vector<CharacterReference> _characters;

    BOOST_DESCRIBE_CLASS(CharactersWalkIn, (Presentation::SpecialAnimation), (), (), (_duration, _characters))
};

}

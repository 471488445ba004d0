/*
 * Plays two staged scenes. OvenSequence goes by timers from StartSequence to Cook, and from there
 * to StartBaking and TurnOff, while the WarmUp routine raises the glow beside them, frame by
 * frame. CharactersWalkIn hides its characters at creation, and shows them again when they set
 * off.
 */
#include "StagedAnimations.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Jobs {

using Presentation::SoundManagerGame;
COMPONENT(OvenSequence);
COMPONENT(CharactersWalkIn);

static constexpr int ITERATION = 1;
static constexpr float MAX_SCALE = 1.2f, TWEEN_TIME = 0.25f, WARM_STRENGTH_SPEED = 0.25f, WARM_STRENGTH_MAX = 0.95f;

void OvenSequence::SwitchLights(bool areOn) {
    for (const auto& light : _turnOnLights) light->SetActive(areOn);
}

void OvenSequence::Knock() { if (_buttonToRotate) Playables::TweenerHelper::BounceItem(*_buttonToRotate, MAX_SCALE, ITERATION, TWEEN_TIME); }

void OvenSequence::StartSequence() {
    Knock();
    SwitchLights(true);
    _warmUp = Start(WarmUp());
    After(_step2Time, this, &OvenSequence::Cook, Clock::Real);
}

// Adds 0.25 of strength a second up to 0.95, so from 0 it takes about 3.8 seconds. It also ends at
// once when there is no glow to raise.
Routine OvenSequence::WarmUp() {
    while (_warmInside && WarmStrength() < WARM_STRENGTH_MAX) {
        SetWarmStrength(WarmStrength() + float(World::Get().time.delta) * WARM_STRENGTH_SPEED);
        AWAIT(NextFrame());
    }
}

void OvenSequence::Cook() {
    if (_startSound) SoundManagerGame::PlaySfx(_startSound, Object());
    _rotationSequence.Kill();
    if (_buttonToRotate && _buttonTarget) {
        const Angles before = _buttonToRotate->rotation;
        _rotationSequence = Sequence(Object());
        _rotationSequence.Append(TurnTo(*_buttonToRotate, _buttonTarget->rotation, _step3Time * 0.1f).Ease(Ease::Linear));
        _rotationSequence.Append(TurnTo(*_buttonToRotate, before, _step3Time).Ease(Ease::Linear));
    }
    // These timers match the knob's two turns. With a _step3Time of 3.5 it is turned after 0.35
    // seconds, when baking starts, and is back after 3.85, when the oven goes off.
    After(_step3Time * 0.1f, this, &OvenSequence::StartBaking, Clock::Real);
    After(_step3Time * 1.1f, this, &OvenSequence::TurnOff, Clock::Real);
}

void OvenSequence::StartBaking() {
    if (_loopSound) _loopSoundId = SoundManagerGame::PlaySfx(_loopSound, Object());
    for (const auto& cake : _cakesAnimations) {
        // Stretches an animation of one second over the whole baking step: 3.5 seconds give a
        // scale of about 0.29. _step3Time must be above 0 for this.
        cake->SetTimeScale(1 / _step3Time);
        cake->Play();
    }
}

void OvenSequence::TurnOff() {
    if (_loopSoundId >= 0) SoundManagerGame::StopSfx(std::exchange(_loopSoundId, -1));
    if (_finishSound) SoundManagerGame::PlaySfx(_finishSound, Object());
    SwitchLights(false);
    _warmUp.Stop();                                         // it may not have been warm yet
    SetWarmStrength(0);
    Knock();
    if (!_door) return;
    _isDoorOpen = !_isDoorOpen;
    if (_isDoorOpen) _door->PlayForward();
    else _door->PlayBackward();
}

void CharactersWalkIn::OnCreate() {
    for (const auto& character : _characters) character._transform->SetActive(false);
}

void CharactersWalkIn::StartSequence() {
    for (const auto& character : _characters) {
        character._transform->SetActive(true);
        character._animator->Set(character._walkField, true);
        // The character is captured by value, because the glide ends long after this loop. Its
        // animator may be gone by then, so it is looked at again.
        GlideTo(*character._transform, character._destination->WorldPosition(), _duration).Ease(Ease::Linear).OnDone([character] {
            if (character._animator) character._animator->Set(character._walkField, false);
        });
    }
}

}

/*
 * Runs what is seen and heard between levels. StartTransition sets off flip-books, state machines
 * and sound and may mute the music; StopTransition takes all of that back. While the component is
 * enabled, the end of a flip-book calls StopTransition as well, so one start can be followed by
 * several stops. The composed variant listens to the controller's end of a level and triggers a
 * single machine, and the effect plays one animation with its sound.
 */
#include "TransitionAnimation.h"
#include "MinigameController.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables {

using Presentation::SoundManagerGame;

COMPONENT(TransitionAnimation);
COMPONENT(TransitionAnimationComposed);
COMPONENT(TransitionEffect);

void TransitionAnimation::Initialize() {
    if (!BeginInitialize()) return;
    // This overrides the out time from the data, so an owner must read AnimOutTime after
    // Initialize.
    if (_stopAnimationsAfterAnimInTime) AnimOutTime = 0;
}

/// Machines that don't know the trigger, or sleep, are left alone.
void TransitionAnimation::Trigger(const std::string& parameter) {
    for (const auto& animator : _animators) {
        if (!animator || !animator->Object().IsActive()) continue;
        const auto known = animator->Parameters();
        if (std::ranges::find(known, parameter) != known.end()) animator->On(parameter);
    }
}

void TransitionAnimation::StartTransition() {
    if (_muteMusicOnPlay) KivCommon::SoundPlayer::ToggleMusicMute(true);
    for (const auto& animation : _frameAnimations) animation->Play();
    Trigger("play");
    if (_transitionSound) _soundEventId = SoundManagerGame::PlaySfx(_transitionSound, Object());
}

void TransitionAnimation::StopTransition() {
    if (_muteMusicOnPlay) KivCommon::SoundPlayer::ToggleMusicMute(false);
    for (const auto& animation : _frameAnimations) animation->Stop();
    Trigger("stop");
    // The id goes back to -1 as it is read, so a second stop, from the owner or another flip-book,
    // finds no sound to stop.
    if (_soundEventId >= 0) SoundManagerGame::StopSfx(std::exchange(_soundEventId, -1));
}

void TransitionAnimation::OnEnable() {
    for (const auto& animation : _frameAnimations) animation->OnComplete.Add(this, &TransitionAnimation::StopTransition);
}

void TransitionAnimation::OnDisable() {
    for (const auto& animation : _frameAnimations)
        if (animation) animation->OnComplete.Remove(this, &TransitionAnimation::StopTransition);
}

void TransitionAnimationComposed::OnEnable() {
    // A component can be enabled many times, but the listener is to be added once, or one level's
    // end would trigger the machine repeatedly.
    if (BeginInitialize()) Register();
}

void TransitionAnimationComposed::Register() {
    if (_controller) _controller->OnEndLevelAction.Add(this, &TransitionAnimationComposed::TryPlayLevelTransition);
}

void TransitionAnimationComposed::TryPlayLevelTransition() {
    // With 2 levels to play the machine is triggered; with 0 it stays still.
    if (_animator && _controller->LevelsToPlay() > 0) _animator->On("play");
}

void TransitionEffect::OnStart() { _frameAnimation->Initialize(); }

void TransitionEffect::StartTransition() {
    _frameAnimation->Play(0.0f);
    if (_transitionSound) SoundManagerGame::PlaySfx(_transitionSound, Object());
}

}

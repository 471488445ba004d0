/*
 * Plays queued animations one by one, each with a move to its target. AppendAnimation starts the
 * queue when nothing runs; after that the end of each move calls HandleOnAnimationComplete, which
 * takes the next item. When the queue is empty the animal idles and the completion action is
 * called. The water flag follows the items, while visibility may lag behind it.
 */
#include "TapBeatsAnimal.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

using InvokeExtensions::InvokeArray;

COMPONENT(TapBeatsAnimal);

void TapBeatsAnimal::OnStart() {
    if (!IsPlayingAnimation()) PlayIdle();
}

// A fall calls this twice, at its start and at its end, so _fallInWaterTime finally holds the
// moment when the animal is under.
void TapBeatsAnimal::SetIsInWater(bool isInWater, bool updateVisibility) {
    _isInWater = isInWater;
    if (updateVisibility) _image->color.a = isInWater ? 0 : 1;
    if (isInWater) _fallInWaterTime = World::Get().time.now;
}

// Only the water state jumps to the end; the position stays where the move was stopped. The
// completion action is not called here and remains set.
void TapBeatsAnimal::StopAllAnimation() {
    ClearQueue();
    _moveTweener.Kill();
    if (const auto last = std::exchange(_currentAnimation, std::nullopt)) SetIsInWater(last->IsInWaterAtEnd, true);
}

void TapBeatsAnimal::PlayIdle() {
    StopAllAnimation();
    _animator->Play(_idleAnimationName);
}

void TapBeatsAnimal::PlaySing() {
    if (!IsPlayingAnimation()) _animator->Play(_singAnimationName);
    // The actions run even when the animal is busy; only the animation is skipped.
    InvokeArray(_onSing);
}

void TapBeatsAnimal::PlayJoinParty() { InvokeArray(_onJoinParty); }

// One thing after the other

void TapBeatsAnimal::JumpToPosition(Vec2 target, float duration) {
    // Remembered before the flag is cleared in the next line, because it decides which jump is
    // shown.
    const bool isFromWater = _isInWater;
    if (isFromWater) SetIsInWater(false, true);
    AppendAnimation({isFromWater ? _jumpFromWaterAnimationName : _jumpFromLandAnimationName, target, false, duration});
}

void TapBeatsAnimal::JumpToLand(Vec2 target, float duration) {
    JumpToPosition(target, duration);
    // The target is the one just reached, so the animal lands on the spot, and 0 lets the drawings
    // set the time.
    AppendAnimation({_landingAnimationName, target, false, 0});
}

void TapBeatsAnimal::JumpToWater(Vec2 target, float duration) {
    JumpToPosition(target, duration);
    AppendAnimation({_FallIntoWaterAnimationName, target, true, 0});
}

void TapBeatsAnimal::FallIntoWater() { AppendAnimation({_FallIntoWaterAnimationName, Object().position, true, 0}); }
void TapBeatsAnimal::Landing() { AppendAnimation({_landingAnimationName, Object().position, false, 0}); }

void TapBeatsAnimal::AppendAnimation(AnimationQueueItem item) {
    _animationQueue.push_back(std::move(item));
    if (!_currentAnimation) TryToPlayNext();
}

void TapBeatsAnimal::TryToPlayNext() {
    if (_animationQueue.empty()) {
        if (!_isInWater) _animator->Play(_idleAnimationName);
        // Emptied before the call, so the action may set a new one. It comes after idling, so that
        // an animation started by it is not replaced by idle.
        if (const auto call = std::exchange(_onAnimatorComplete, nullptr)) call(*this);
        return;
    }
    _currentAnimation = _animationQueue.front();
    _animationQueue.pop_front();
    if (_currentAnimation->IsInWaterAtEnd) {
        // An animal already in the water does not splash again.
        if (!_isInWater) InvokeArray(_onFallIntoWater);
        SetIsInWater(true, false);                  // still seen until it is under
    }
    PlayAnimationAndMove(*_currentAnimation);
}

void TapBeatsAnimal::PlayAnimationAndMove(const AnimationQueueItem& item) {
    SceneObject& object = Object();
    // With equal x, as when landing, it keeps the side it faces.
    if (item.TargetPosition.x != object.position.x) Turn(item.TargetPosition.x < object.position.x ? -1 : 1);
    const auto frames = _animator->GetSequentialAnimationConfiguration(item.AnimationName);
    // Six drawings take 6 * 0.1 = 0.6 seconds; a name without a configuration takes 0.2.
    const float duration = item.Duration > 0 ? item.Duration : frames ? float(frames->Frames.size()) * ANIMATION_DURATION_PERFRAME : ANIMATION_DURATION_DEFAULT;
    _moveTweener.Kill();
    _moveTweener = To(object, object.position, Vec3(item.TargetPosition, object.position.z), duration).OnDone(this, &TapBeatsAnimal::HandleOnAnimationComplete);
    _animator->Play(item.AnimationName);
    // Fits one run of the animation into the time of the move: twice the duration means half the
    // speed.
    _animator->SetTimeScale(MultipleSequencesAnimator::NormalizedLength / duration);
}

void TapBeatsAnimal::HandleOnAnimationComplete() {
    // The current item is cleared first; otherwise something appended by the completion action
    // would not start.
    if (const auto done = std::exchange(_currentAnimation, std::nullopt)) SetIsInWater(done->IsInWaterAtEnd, true);
    TryToPlayNext();
}

}

/*
 * Turns a card's cover up or down in one of three looks and tells the caller when the turn is
 * over. MemoryCellFilpAnimation picks the look by type and passes calls on to it. The drawn looks
 * have one animator for each direction, with shadows, and learn of the end from the cover's
 * OnComplete; the leaf runs one clip forwards or backwards and uses a timer instead.
 * SetAnimationState comes before the turns, as it shows the chosen look and puts it back to its
 * start.
 */
#include "FlipAnimation.h"
#include "engine/data/Describe.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Memory {

BASE(FlipAnimation);
COMPONENT(FlipSVGAnimation);
COMPONENT(FlipClipAnimation);
COMPONENT(MemoryCellFilpAnimation);

void FlipAnimation::Play(const Ref<KivCommon::SoundInfo>& sound) {
    if (sound) Presentation::SoundManagerGame::PlaySfx(sound);
}

// Rows of drawings

static void SetAnimatorState(const Ref<SingleSequenceAnimator>& active, const Ref<SingleSequenceAnimator>& inactive) {
    // Both are rewound and one is shown, so the first frame of the active one is the resting look:
    // that of the opening row is a closed card, that of the closing row an open one.
    for (const auto& one : {active, inactive}) {
        one->Stop();
        one->DisplayFirstFrame();
        one->SvgRenderer()->SetEnabled(one == active);
    }
}

void FlipSVGAnimation::OnStart() {
    SetAnimatorState(_openAnimator, _closeAnimator);
    SetAnimatorState(_shadowOpenAnimator, _shadowCloseAnimator);
}

void FlipSVGAnimation::SetActive(bool active) {
    Object().SetActive(active);
    // Animators that are not awake yet are left to OnStart, which does the same reset.
    if (_openAnimator->IsAwake()) OnStart();                // its card may have been open on another board
    _openAnimator->RemoveAllOnCompleteListeners();
    _closeAnimator->RemoveAllOnCompleteListeners();
}

void FlipSVGAnimation::Turn(const Ref<SingleSequenceAnimator>& cover, std::function<void()> completion) {
    _completion = std::move(completion);
    // Listeners are cleared before one is added, or repeated turns would pile them up on the same
    // animator.
    cover->RemoveAllOnCompleteListeners();
    cover->OnComplete.Add(this, &FlipSVGAnimation::Completed);
    cover->Play();
}

void FlipSVGAnimation::Completed() {
    // The member is emptied before the call, so a completion can start the next turn and store its
    // own without losing it, and none is called twice.
    if (const auto completion = std::exchange(_completion, nullptr)) completion();
}

void FlipSVGAnimation::PlayForwardAnimation(std::function<void()> completion, bool playSound) {
    SetAnimatorState(_openAnimator, _closeAnimator);
    SetAnimatorState(_shadowOpenAnimator, _shadowCloseAnimator);
    Turn(_openAnimator, std::move(completion));
    // The shadow runs alongside without a listener; the end of the turn is taken from the cover
    // alone.
    _shadowOpenAnimator->PlayForward();
    if (playSound) PlayFlipUpSound();
}

void FlipSVGAnimation::PlayBackwardAnimation(std::function<void()> completion, bool playSound) {
    SetAnimatorState(_closeAnimator, _openAnimator);
    SetAnimatorState(_shadowCloseAnimator, _shadowOpenAnimator);
    Turn(_closeAnimator, std::move(completion));
    _shadowCloseAnimator->PlayForward();
    if (playSound) PlayFlipDownSound();
}

void FlipSVGAnimation::PlayEffect() {
    if (_clickEffect) _clickEffect->Play();
}

// The leaf

void FlipClipAnimation::SetActive(bool active) {
    Object().SetActive(active);
    if (active) {
        _flipAnimation->Find(FLIP_ANIMATION_NAME)->time = 0;
        // Sampling poses the leaf at time 0 at once, without playing the clip.
        _flipAnimation->Sample(FLIP_ANIMATION_NAME);
    }
    // The picture hangs on the leaf while this look is active, so that it turns with it. Otherwise
    // it goes back beside this object, which needs a parent, and loses the rotation that the leaf
    // may have left.
    _cellSVGTransform->SetParent(active ? _flipAnimation->Object() : *Object().Parent());
    if (!active) _cellSVGTransform->rotation = Angles();
}

void FlipClipAnimation::PlayClipAnimation(bool rewind, std::function<void()> completion) {
    ClipPlayer::Track* flip = _flipAnimation->Find(FLIP_ANIMATION_NAME);
    flip->speed = rewind ? -1 : 1;
    _flipAnimation->Play(FLIP_ANIMATION_NAME);
    // Speed is 1 or -1, so a turn lasts the clip's length in both directions: a clip of 0.5
    // seconds calls back after 0.5 seconds.
    if (completion) After(flip->clip->Length(), this, std::move(completion));
}

void FlipClipAnimation::PlayForwardAnimation(std::function<void()> completion, bool playSound) {
    PlayClipAnimation(false, std::move(completion));
    if (playSound) PlayFlipDownSound();
}

void FlipClipAnimation::PlayBackwardAnimation(std::function<void()> completion, bool playSound) {
    PlayClipAnimation(true, std::move(completion));
    if (playSound) PlayFlipUpSound();
}

void FlipClipAnimation::PlayEffect() {
    if (_waterWave) _waterWave->Play();
}

// All looks

Ref<FlipAnimation> MemoryCellFilpAnimation::Of(MemoryCellAnimationType type) const {
    switch (type) {
        case MemoryCellAnimationType::LeafClip: return _leafAnimation;
        case MemoryCellAnimationType::StoneSVG: return _stoneAnimator;
        case MemoryCellAnimationType::GrassSVG: return _grassAnimator;
    }
    return nullptr;
}

void MemoryCellFilpAnimation::SetAnimationState(MemoryCellAnimationType type) {
    for (const auto& one : {_leafAnimation, _grassAnimator, _stoneAnimator}) one->SetActive(one == Of(type));
}

void MemoryCellFilpAnimation::PlayForward(MemoryCellAnimationType type, std::function<void()> completion, bool playSound) {
    const auto animation = Of(type);
    // A type without a look plays nothing, and the completion is not called.
    if (!animation) return;
    if (type == MemoryCellAnimationType::LeafClip) animation->PlayEffect();
    animation->PlayForwardAnimation(std::move(completion), playSound);
}

void MemoryCellFilpAnimation::PlayBackward(MemoryCellAnimationType type, std::function<void()> completion, bool playSound) {
    if (const auto animation = Of(type)) animation->PlayBackwardAnimation(std::move(completion), playSound);
}

}

#pragma once
#include "common/sound/SoundInfo.h"
#include "engine/motion/ClipPlayer.h"
#include "game/playables/blocks/SingleSequenceAnimator.h"

namespace KivoWorld::Presentation { class EffectController; }

namespace KivoWorld::Playables::CategoryGames::Memory {

/// Turns a card over; each look of the cards has its way. Forwards is up.
class FlipAnimation : public Component {
public:
    virtual void SetActive(bool active) = 0;
    virtual void PlayForwardAnimation(std::function<void()> completion, bool playSound) = 0;
    virtual void PlayBackwardAnimation(std::function<void()> completion, bool playSound) = 0;
    virtual void PlayEffect() = 0;
    virtual void PlayFlipUpSound() { Play(_flipUpSound); }
    virtual void PlayFlipDownSound() { Play(_flipDownSound); }

private:
    static void Play(const Ref<KivCommon::SoundInfo>& sound);

    Ref<KivCommon::SoundInfo> _flipUpSound, _flipDownSound;

    BOOST_DESCRIBE_CLASS(FlipAnimation, (Component), (), (), (_flipUpSound, _flipDownSound))
};

/// Rows of drawings, one for each way, of a cover and its shadow: the picture always lies beneath.
class FlipSVGAnimation : public FlipAnimation {
public:
    void SetActive(bool active) override;
    void PlayForwardAnimation(std::function<void()> completion, bool playSound) override;
    void PlayBackwardAnimation(std::function<void()> completion, bool playSound) override;
    void PlayEffect() override;

private:
    void OnStart() override;
    void Turn(const Ref<SingleSequenceAnimator>& cover, std::function<void()> completion);
    void Completed();

    Ref<SingleSequenceAnimator> _openAnimator, _closeAnimator, _shadowOpenAnimator, _shadowCloseAnimator;
    Ref<Presentation::EffectController> _clickEffect;
    std::function<void()> _completion;

    BOOST_DESCRIBE_CLASS(FlipSVGAnimation, (FlipAnimation), (), (), (_openAnimator, _closeAnimator, _shadowOpenAnimator, _shadowCloseAnimator, _clickEffect))
};

/// A clip that runs both ways, on a leaf that takes the picture with it.
class FlipClipAnimation : public FlipAnimation {
public:
    static constexpr char FLIP_ANIMATION_NAME[] = "LeafFlip";

    void SetActive(bool active) override;
    // Sounds are as they were recorded: up goes with the one for down.
    void PlayForwardAnimation(std::function<void()> completion, bool playSound) override;
    void PlayBackwardAnimation(std::function<void()> completion, bool playSound) override;
    void PlayEffect() override;

private:
    void PlayClipAnimation(bool rewind, std::function<void()> completion);

    Ref<ClipPlayer> _flipAnimation;
    Ref<SceneObject> _cellSVGTransform;
    Ref<SingleSequenceAnimator> _waterWave;

    BOOST_DESCRIBE_CLASS(FlipClipAnimation, (FlipAnimation), (), (), (_flipAnimation, _cellSVGTransform, _waterWave))
};

enum class MemoryCellAnimationType { LeafClip = 0, StoneSVG = 1, GrassSVG = 2 };

/// The looks of a card, of which one is to be seen.
class MemoryCellFilpAnimation : public Component {
public:
    void SetAnimationState(MemoryCellAnimationType type);
    void PlayForward(MemoryCellAnimationType type, std::function<void()> completion, bool playSound);
    void PlayBackward(MemoryCellAnimationType type, std::function<void()> completion, bool playSound);

private:
    Ref<FlipAnimation> Of(MemoryCellAnimationType type) const;

    Ref<FlipAnimation> _leafAnimation, _grassAnimator, _stoneAnimator;

    BOOST_DESCRIBE_CLASS(MemoryCellFilpAnimation, (Component), (), (), (_leafAnimation, _grassAnimator, _stoneAnimator))
};

}

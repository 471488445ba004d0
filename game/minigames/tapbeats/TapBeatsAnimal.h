#pragma once
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"
#include "game/playables/blocks/MultipleSequencesAnimator.h"

namespace KivoWorld::Playables::CategoryGames::TapBeats {

/// A frog: does one thing after the other, and moves meanwhile. Under water nobody sees it.
class TapBeatsAnimal : public Component {
public:
    static constexpr float ANIMATION_DURATION_DEFAULT = 0.2f, ANIMATION_DURATION_PERFRAME = 0.1f;      // seconds
    using CompleteAction = std::function<void(TapBeatsAnimal& animal)>;

    struct AnimationQueueItem {
        std::string AnimationName;
        Vec2 TargetPosition{0};                     ///< beside its parent's other children
        bool IsInWaterAtEnd = false;
        float Duration = 0;                         ///< seconds; 0: as long as its drawings take
    };

    bool IsInWater() const { return _isInWater; }
    double FallInWaterTime() const { return _fallInWaterTime; }
    void SetIsInWater(bool isInWater, bool updateVisibility);
    bool IsPlayingAnimation() const { return _currentAnimation || !_animationQueue.empty(); }
    bool GetPartySeatWhenCorrect() const { return _getPartySeatWhenCorrect; }

    void PlayIdle();
    /// Unless it is busy.
    void PlaySing();
    void PlayJoinParty();
    void ClearQueue() { _animationQueue.clear(); }
    /// At once as it would be at the end of what it does.
    void StopAllAnimation();
    void JumpToPosition(Vec2 target, float duration);
    void JumpToLand(Vec2 target, float duration);
    void JumpToWater(Vec2 target, float duration);
    void FallIntoWater();
    void Landing();
    /// Called once, when there is nothing more to do.
    void SetOnComplete(CompleteAction action) { _onAnimatorComplete = std::move(action); }
    void TurnLeftDirection() { Turn(-1); }
    void TurnRightDirection() { Turn(1); }

private:
    void OnStart() override;
    void OnDestroy() override { _moveTweener.Kill(); }
    void AppendAnimation(AnimationQueueItem item);
    void TryToPlayNext();
    void PlayAnimationAndMove(const AnimationQueueItem& item);
    void HandleOnAnimationComplete();
    void Turn(float side) { _image->Object().scale.x = side * std::abs(_image->Object().scale.x); }

    Ref<Sprite> _image;                             // looks to the right
    Ref<MultipleSequencesAnimator> _animator;
    std::string _idleAnimationName = "idle", _jumpFromLandAnimationName = "jump", _jumpFromWaterAnimationName = "jump-out", _FallIntoWaterAnimationName = "fall",
                _landingAnimationName = "land", _singAnimationName = "sing";
    bool _getPartySeatWhenCorrect = false;
    std::vector<Ref<Invokable>> _onJoinParty, _onSing, _onFallIntoWater;

    Tween _moveTweener;
    CompleteAction _onAnimatorComplete;
    std::deque<AnimationQueueItem> _animationQueue;
    std::optional<AnimationQueueItem> _currentAnimation;
    bool _isInWater = false;
    double _fallInWaterTime = 0;

    BOOST_DESCRIBE_CLASS(TapBeatsAnimal, (Component), (), (), (_image, _animator, _idleAnimationName, _jumpFromLandAnimationName, _jumpFromWaterAnimationName,
        _FallIntoWaterAnimationName, _landingAnimationName, _singAnimationName, _getPartySeatWhenCorrect, _onJoinParty, _onSing, _onFallIntoWater))
};

}

#pragma once
#include "HighFiveButton.h"
#include "engine/motion/StateMachine.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::Playables {

/// Brings somebody in front of the child, and away again.
class IEndingScreenAnimator {
public:
    virtual ~IEndingScreenAnimator() = default;
    Event<> OnCompleteIntroInAnimationAction, OnCompleteIntroOutAnimationAction;

    /// Everything is away at once.
    virtual void Reset() = 0;
    /// 'animationValue': which of the variants.
    virtual void Play(int animationValue) = 0;
    virtual void Stop() = 0;
};

/// Kivo and Mibu come to clap hands, and leave when the child has tapped theirs. Their machines know "appear", "disappear" and the number
/// "highFiveType"; their clips say when the hand can be tapped.
class HighFiveAnimator : public Tracked, public IEndingScreenAnimator {
public:
    /// The root carries both; Mibu is put below a place of its own there, which may turn it round.
    HighFiveAnimator(Ref<SceneObject> charactorHiFiveRoot, Ref<SceneObject> mibuHiFiveRoot, Ref<SceneObject> originTransform, Ref<SceneObject> moveInTransform,
                     Ref<SceneObject> kivo, Ref<SceneObject> mibu, Ref<HighFiveButton> highFiveButton);
    ~HighFiveAnimator() override { Dispose(); }

    void Reset() override;
    void Play(int animationValue) override;
    /// What a tap does: they leave when they have clapped.
    void Stop() override;
    void CancelDisappearTask() { _disappearTask.Stop(); }
    virtual void Dispose();

private:
    Routine Disappear(double delay);
    void Away();

    Ref<SceneObject> _charactorHiFiveRoot, _mibuHiFiveRoot, _originTransform, _moveInTransform, _kivo, _mibu;
    Ref<HighFiveButton> _highFiveButton;
    Ref<StateMachine> _kivoAnimator, _mibuAnimator;
    Tween _showAnimalsTween, _hideAnimalsTween;
    Routine _disappearTask;
};

}

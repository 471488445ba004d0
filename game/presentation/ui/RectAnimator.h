#pragma once
#include "engine/motion/Tween.h"

namespace KivoWorld::Presentation {

enum class ScaleAnimatorPosition { ORIGIN, TRAVELING, TARGET };
using AnchorAnimatorPosition = ScaleAnimatorPosition;

/// Moves a screen element between its rest and another state.
class RectAnimatorBase : public Component {
public:
    /// To the other state; on the way it does nothing.
    void Move();
    /// These turn round on the way, too. Only the way back is delayed.
    void MoveToTarget();
    void MoveToOrigin();
    /// What moves already moves on.
    void SetAvailable() { _available = true; }
    void SetUnavailable() { _available = false; }

protected:
    virtual Tween ToTargetSequence() = 0;
    virtual Tween ToOriginSequence() = 0;
    void OnDestroy() override { _tweenSequence.Kill(); }

    float _animationSpeed = 0, _animationDelay = 0;         // seconds

private:
    void Go(Tween way, ScaleAnimatorPosition to);

    bool _available = true;
    ScaleAnimatorPosition _position = ScaleAnimatorPosition::ORIGIN;
    Tween _tweenSequence;

    BOOST_DESCRIBE_CLASS(RectAnimatorBase, (Component), (Move, MoveToTarget, MoveToOrigin, SetAvailable, SetUnavailable), (_animationSpeed, _animationDelay), ())
};

/// Grows or shrinks.
class ScaleAnimator : public RectAnimatorBase {
    void OnCreate() override { _originalScale = Vec2(Object().scale); }
    Tween ToTargetSequence() override { return ScaleTo(_targetScale); }
    Tween ToOriginSequence() override { return ScaleTo(_originalScale); }
    Tween ScaleTo(Vec2 scale);

    Vec2 _targetScale{1}, _originalScale{1};

    BOOST_DESCRIBE_CLASS(ScaleAnimator, (RectAnimatorBase), (), (), (_targetScale))
};

/// Goes to another place of what it stands on, at the same size.
class AnchorAnimator : public RectAnimatorBase {
    void OnCreate() override { _original = Object().anchor; }
    Tween ToTargetSequence() override { return AnchorTo({_targetAnchorMinPosition, _targetAnchorMinPosition + _original.Size()}); }
    Tween ToOriginSequence() override { return AnchorTo(_original); }
    Tween AnchorTo(const Box& anchor);

    Vec2 _targetAnchorMinPosition{0};
    Box _original;

    BOOST_DESCRIBE_CLASS(AnchorAnimator, (RectAnimatorBase), (), (), (_targetAnchorMinPosition))
};

}

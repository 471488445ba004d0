/*
 * Runs a screen element between two states, where the base keeps the state and the one running
 * tween, and the derived classes supply the way to each end.
 */
#include "RectAnimator.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

BASE(RectAnimatorBase);
COMPONENT(ScaleAnimator);
COMPONENT(AnchorAnimator);

using enum ScaleAnimatorPosition;

void RectAnimatorBase::Move() {
    if (_position == TARGET) MoveToOrigin();
    else if (_position == ORIGIN) MoveToTarget();
}

void RectAnimatorBase::MoveToTarget() {
    if (_available) Go(ToTargetSequence(), TARGET);
}

void RectAnimatorBase::MoveToOrigin() {
    if (_available) Go(ToOriginSequence().Delay(_animationDelay), ORIGIN);
}

void RectAnimatorBase::Go(Tween way, ScaleAnimatorPosition to) {
    // A turn on the way replaces the old tween, so two do not write the same value.
    _tweenSequence.Kill();
    _position = TRAVELING;
    _tweenSequence = way.Ease(Ease::InCubic).OnDone([this, to] { _position = to; });
}

Tween ScaleAnimator::ScaleTo(Vec2 scale) {
    Vec3& own = Object().scale;
    return To(Object(), own, Vec3(scale, own.z), _animationSpeed);
}

Tween AnchorAnimator::AnchorTo(const Box& anchor) {
    // The starting anchor is read when the outer function runs, not when the tween is built.
    return {Object(), _animationSpeed, [object = Ref(Object()), to = anchor] {
        return [object, to, from = object->anchor](float share) { object->anchor = {Blend(from.from, to.from, share), Blend(from.to, to.to, share)}; };
    }};
}

}

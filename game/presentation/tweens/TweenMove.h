#pragma once
#include "engine/motion/Tween.h"

namespace KivoWorld::Presentation {

/// A move as scenes describe it.
struct TweenMove {
    Ref<SceneObject> _movedTransform;
    float _delay = 0, _moveTime = 1;                        // seconds
    Ref<SceneObject> _destination;
    bool _resetMovedTransformAfterPlayed = false;
    Vec3 _destinationPosition{0};                           // in the world, when no object marks it

    /// For one play. The way begins where the object then is.
    void Setup(const Vec3& start, const Vec3& end, float delay, float moveTime, Ref<SceneObject> movingTransform);
    Tween Play();
    float TotalLength() const { return std::max(_delay, 0.0f) + std::max(_moveTime, 0.0f); }

    BOOST_DESCRIBE_CLASS(TweenMove, (), (_movedTransform, _delay, _moveTime, _destination, _resetMovedTransformAfterPlayed, _destinationPosition), (), ())
};

/// A turn the short way round, until it stands like its destination.
struct TweenRotate {
    Ref<SceneObject> _rotatedTransform;
    float _delay = 0, _rotateTime = 1;                      // seconds
    Ref<SceneObject> _destination;

    Tween Play() const;
    float TotalLength() const { return std::max(_delay, 0.0f) + std::max(_rotateTime, 0.0f); }

    BOOST_DESCRIBE_CLASS(TweenRotate, (), (_rotatedTransform, _delay, _rotateTime, _destination), (), ())
};

}

#pragma once
#include "engine/motion/Tween.h"
#include "game/actions/Invokable.h"

namespace KivoWorld::Playables {

/// Knows the place where its object belongs, and brings it back there. This one keeps what it is given; its variants note the place
/// whenever they are switched on and whenever a level is set up.
class BcCachePosition : public Invokable {
public:
    using TweenerCallback = std::function<void()>;
    static constexpr float Speed = 0.5f;            ///< seconds of the way back

    Vec3 CachedPosition{0};
    Tween MoveTween;                                ///< the way back

    void InvokeAction() override { ReturnToPosition({}); }
    virtual void CachePosition() {}
    /// On its way back it does not begin again, and then the callback is never called.
    virtual void ReturnToPosition(TweenerCallback callback);

protected:
    void OnEnable() override;
    void OnDisable() override;
    SceneObject& Target() const { return _transform ? *_transform : Object(); }
    void ReturnBy(Tween move, TweenerCallback callback);

private:
    Ref<SceneObject> _transform;                    // else its own object

    BOOST_DESCRIBE_CLASS(BcCachePosition, (Invokable), (CachedPosition, CachePosition), (), (_transform))
};

/// Beside the other children of the same parent.
class BcCacheLocalPosition : public BcCachePosition {
public:
    void CachePosition() override { CachedPosition = Target().position; }
    void ReturnToPosition(TweenerCallback callback) override;
    /// It belongs elsewhere from now on. What is at home or on its way there comes along at once.
    void MoveHome(Vec2 place);

    BOOST_DESCRIBE_CLASS(BcCacheLocalPosition, (BcCachePosition), (), (), ())
};

/// In the world, whatever the object hangs on by then.
class BcCacheWorldPosition : public BcCachePosition {
public:
    void CachePosition() override { CachedPosition = Target().WorldPosition(); }

    BOOST_DESCRIBE_CLASS(BcCacheWorldPosition, (BcCachePosition), (), (), ())
};

}

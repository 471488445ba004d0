#pragma once
#include "IceCreamBall.h"
#include "Pendulums.h"
#include "game/core/helpers/Chance.h"

namespace KivoWorld::IceCream {

/// Balls rest on it and on each other. It sways when they lean to one side.
class IceCreamBallCone : public Component {
public:
    Event<int, int> OnBallCountChanged;                     ///< of those that have landed: before and now
    Event<IceCreamBall&> OnDestroyBall;
    Event<IceCreamBallCone&> OnTouch;

    void BeenChoose() { _onBeenChoose(); }
    /// Glides to where its parent stands.
    void BackToParent(float duration, std::function<void()> onComplete = {});

    void AddBallToCone(IceCreamBall& ball);
    /// It is not the cone's any more.
    void RemoveBallByDrop(IceCreamBall& ball);
    int GetBallCount() const { return int(Balls().size()); }
    /// All that were put on it, in that order; while they are being sorted the lowest first.
    std::vector<Ref<IceCreamBall>> Balls() const;
    void SetBallsGravityEnable(bool isOn);
    void SetBallsIsDynamic(bool isDynamic);
    /// Any of those that the upright line at x goes through.
    Ref<IceCreamBall> GetRandomBallInXPosition(float x) const;
    /// From the leftmost to the rightmost point of the balls.
    Core::Helpers::MinMaxRange GetBoundsRect() const;

    void StartImbalance();
    void EndImbalance();
    void ImbalanceShake(float energy) { _pendulum2D->AddEnengy(energy); }
    void SetNeedUpdateSorting(bool isOn) { _isNeedUpdateSorting = isOn; }

    /// Lets a piece fall from a place of the world, unless at most none may.
    void AddGarnish(const IceCreamGarnishConfig& config, int atMost, const Vec3& place, const Vec3& velocity);
    /// Something that flies about it, in place of what was there.
    void AddParticle(SceneObject& particle);
    void DestroyParticle();

private:
    void OnCreate() override;
    void OnUpdate() override;
    void OnDestroy() override { _backToParentSequence.Kill(); }
    void HandleTouch(KivRaycastHit) { OnTouch(*this); }
    void AddLandingBall(IceCreamBall& ball);
    void RemoveLandingBall(IceCreamBall& ball);
    void HandleDestroyBall(IceCreamBall& ball);

    Event<> _onStartAttachBall, _onBeenChoose;
    Ref<KivRaycastReceiver> _tappable;
    Ref<SceneObject> _particleParent, _particle;
    Ref<Pendulum2D> _pendulum2D;
    Vec3 _pendulumAnchorOffset{0, -2, 0};                   // its own units
    std::vector<Ref<IceCreamBall>> _balls, _landingBalls;
    Sequence _backToParentSequence{nullptr};
    bool _isNeedUpdateSorting = false;

    BOOST_DESCRIBE_CLASS(IceCreamBallCone, (Component), (OnBallCountChanged), (), (_onStartAttachBall, _onBeenChoose, _tappable, _particleParent, _pendulum2D, _pendulumAnchorOffset))
};

}

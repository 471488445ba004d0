#pragma once
#include "engine/draw/Sprite.h"
#include "engine/motion/FlipBook.h"
#include "engine/motion/Tween.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Shapes.h"
#include "game/presentation/sound/SoundTriggers.h"
#include "game/shell/databases/VectorImage.h"

namespace KivoWorld::House {

class Pump;

/// A shape that balloons have.
struct BalloonFacade {
    VectorImage Graphic;
    Vec2 ColliderOffset{0}, ColliderSize{1, 1};
    BOOST_DESCRIBE_CLASS(BalloonFacade, (), (Graphic, ColliderOffset, ColliderSize), (), ())
};

/// A balloon that has left the pump. A full one rises until a finger or something hard bursts it; some take another shape first. A half full
/// one whizzes away.
class Balloon : public Component {
public:
    enum class BalloonState { Full = 0, NotFull = 1 };
    enum class BalloonType { Normal = 0, Reshapable = 1 };

    void Initialized(Ref<Pump> pump, BalloonState state, BalloonType type, const BalloonFacade& facade, Color color);
    void OnTap();
    /// It is gone, and what flies of it.
    void PlayEffect();
    /// Flaps, without air.
    void PlayeWave();
    void AddHorizontalForce(float amount) { _rigidbody->Kick({amount, 0}); }
    void ChangeForce();
    void CleanBalloon();
    const Ref<Sprite>& RoundRenderer() const { return _svgRenderBall; }
    /// Any of its rows, in the balloon's colour.
    static void PlayExplosion(FlipBook& animator, Color color);

private:
    void OnPhysicsStep() override;
    void OnContactEnter(const Contact& contact) override;
    void UpdateColliders(Vec2 size, Vec2 offset);
    void Show(const BalloonFacade& facade);
    void FlyAway();

    std::vector<BalloonFacade> _reshapableFacades;
    Ref<Sprite> _svgRenderBall, _svgRenderFlat;
    Ref<FlipBook> _explodeAnimator, _waveAnimator;
    Ref<RigidBody> _rigidbody;
    Ref<CapsuleCollider> _collider, _touchCollider;         // hard, and for fingers
    float _additionalCollisionDistanceForTouchDetection = 1.6f;
    Event<> _onBurst, _onReshaped;
    Presentation::SoundInfoReference _breakBalloonSound, _balloonTransSound;
    float force = 1;
    Vec2 _forceDirection{0, 1};

    Ref<Pump> _pump;
    BalloonState _balloonState = BalloonState::Full;
    BalloonType _balloonType = BalloonType::Normal;
    bool _isBurst = false;

    BOOST_DESCRIBE_CLASS(Balloon, (Component), (OnTap, PlayEffect, PlayeWave, AddHorizontalForce, ChangeForce, CleanBalloon), (),
        (_reshapableFacades, _svgRenderBall, _svgRenderFlat, _explodeAnimator, _waveAnimator, _rigidbody, _collider, _touchCollider,
         _additionalCollisionDistanceForTouchDetection, _onBurst, _onReshaped, _breakBalloonSound, _balloonTransSound, force))
};

}

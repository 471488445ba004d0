#pragma once
#include "AnimatedActivity.h"
#include "ThrowableObject.h"

namespace KivoWorld::House {

class Ball : public ThrowableObject {
public:
    struct Status { Vec3 LocalPosition{0}; bool TriggerRepositionEventOnlyOnce = true; };

    bool TriggerSpawnEventOnAwake = false;          ///< it has come anew
    Event<> onTriggerRepositionArea;                ///< it is where no ball may stay

    Status GetStatus() const { return {Object().position, _triggerRepositionEventOnlyOnce}; }
    /// It falls from there.
    void SetStatus(const Status& status);
    /// By itself. No area takes it until a finger has held it.
    void Jump();
    /// A puff that stays where it was.
    void PlaySmokeEffect();
    /// Areas that only send balls back never take one.
    bool TryTriggerArea(Interaction::ActionArea& area, Vec2 position) override;

private:
    void OnCreate() override;
    void OnDragStart(KivCommon::KivDrag& drag) override;

    bool _triggerRepositionEventOnlyOnce = true;    // until it has reached such an area
    Event<> _onSpawn;
    Ref<SceneObject> _smoke;
    Vec2 _jump{0};                                  // units a second, when it comes
    bool _isJumping = false;

    BOOST_DESCRIBE_CLASS(Ball, (ThrowableObject), (TriggerSpawnEventOnAwake, onTriggerRepositionArea, PlaySmokeEffect), (),
        (_triggerRepositionEventOnlyOnce, _onSpawn, _smoke, _jump))
};

/// A set of balls.
class BallActivity : public AnimatedActivity {
public:
    void Setup() override;
    void ActivityStopped() override;
    /// All of them are back where they came from.
    void Respawn();

private:
    void OnPoppedUp(SceneObject& ball) override { ball.Get<Ball>()->Jump(); }
    template <class Visit> void EachBall(const Visit& visit) const;
    /// Out of what it lay in, so that it is before everybody again.
    void TakeBack(DraggableBase& ball);
    /// All are its own again, also those that lie in something.
    void Gather();

    std::vector<Ball::Status> _assetStatus;

    BOOST_DESCRIBE_CLASS(BallActivity, (AnimatedActivity), (Respawn), (), ())
};

}

/*
 * Lets a set of balls jump out, be dragged about and come back together. BallActivity stores the
 * status of each ball in Setup, and each jumps once it has popped up. A ball that reaches a
 * reposition area fires an event that leads to Respawn, which asks for a new activity with this
 * one as the template, so that a fresh set replaces the old.
 */
#include "Ball.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/world/areas/ActionArea.h"

namespace KivoWorld::House {

using namespace Core::Messaging;

COMPONENT(Ball);
COMPONENT(BallActivity);

static constexpr double SMOKES = 2;                 // seconds

void Ball::OnCreate() {
    ThrowableObject::OnCreate();
    if (TriggerSpawnEventOnAwake) _onSpawn();
}

void Ball::SetStatus(const Status& status) {
    Object().position = status.LocalPosition;
    Fall();
    _triggerRepositionEventOnlyOnce = status.TriggerRepositionEventOnlyOnce;
}

void Ball::Jump() {
    // While this is set TryTriggerArea refuses every area, so none catches the ball on its way
    // out. The first drag clears it.
    _isJumping = true;
    Fall();
    Get<RigidBody>()->velocity = _jump;
}

void Ball::OnDragStart(KivCommon::KivDrag& drag) {
    _isJumping = false;
    ThrowableObject::OnDragStart(drag);
}

bool Ball::TryTriggerArea(Interaction::ActionArea& area, Vec2 position) {
    if (_isJumping) return false;
    const auto kind = area.Get<Interaction::AreaIdentification>();
    if (!kind || kind->AreaType != Interaction::AreaType::Reposition) return ThrowableObject::TryTriggerArea(area, position);
    // The area counts as triggered each time, but the event fires only the first time, as the
    // exchange clears the flag. One ball thus asks for one respawn.
    if (std::exchange(_triggerRepositionEventOnlyOnce, false)) onTriggerRepositionArea();
    return true;
}

void Ball::PlaySmokeEffect() {
    const Vec3 place = _smoke->WorldPosition();
    // The copy has no parent, so it doesn't follow the ball.
    const auto puff = _smoke->Instantiate(nullptr, [&](SceneObject& copy) {
        copy.SetWorldPosition(place);
        copy.SetActive(true);
    });
    // Holds the puff and not the ball, and checks that it is still there after the two seconds.
    After(SMOKES, [puff] { if (puff) puff->Destroy(); });
}

// All of them

template <class Visit> void BallActivity::EachBall(const Visit& visit) const {
    // Skips empty entries and parts that are no balls. The index still counts them, so that it
    // fits _assetStatus, which is as long as _activityAssets.
    for (std::size_t i = 0; i < _activityAssets.size(); ++i)
        if (const auto ball = _activityAssets[i]._asset ? _activityAssets[i]._asset->template Get<Ball>() : nullptr) visit(*ball, i);
}

void BallActivity::Setup() {
    AnimatedActivity::Setup();
    _assetStatus.resize(_activityAssets.size());
    EachBall([&](Ball& ball, std::size_t i) {
        _assetStatus[i] = ball.GetStatus();
        ball.Get<RigidBody>()->SetEnabled(false);           // too small to lie on anything
        ball.onTriggerRepositionArea.Add(this, &BallActivity::Respawn);
        ball.OnItemDragStart.Add(this, &BallActivity::TakeBack);
    });
}

void BallActivity::TakeBack(DraggableBase& ball) {
    ball.Object().SetParent(Object(), Keep::WorldPlace);
    ball.Object().position.z = 0;
}

void BallActivity::Gather() {
    EachBall([&](Ball& ball, std::size_t) { ball.Object().SetParent(Object(), Keep::WorldPlace); });
}

void BallActivity::ActivityStopped() {
    // Does without the base's shrinking: the balls keep their size until they are removed.
    StopWatching();
    Gather();                                               // they go together, wherever they lie
    RemoveLater();
}

void BallActivity::Respawn() {
    KillTweens(*this);
    Gather();
    std::vector<Ball::Status> now(_activityAssets.size());
    EachBall([&](Ball& ball, std::size_t i) {
        // For the request below the balls stand where they started, so that the copy begins there.
        // Their present status is kept here and given back afterwards, since this old set is still
        // seen until its removal.
        now[i] = ball.GetStatus();
        ball.SetStatus(_assetStatus[i]);
        // Goes into the copy, whose balls then fire _onSpawn when they are created.
        ball.TriggerSpawnEventOnAwake = true;
    });
    MessageCenter::Instance().TriggerEvent(MessageID::Gameplay_StartActivity, Ref<BaseActivity>(*this));
    EachBall([&](Ball& ball, std::size_t i) { ball.SetStatus(now[i]); });
}

}

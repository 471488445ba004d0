/*
 * Runs a balloon's life from the moment Initialized gives it state, shape and colour. One that is
 * NotFull follows a path and is destroyed at its end. A Full one is kicked upwards and then pushed
 * in each physics step, in a direction that ChangeForce alters twice a second. A tap may first
 * give it another shape; otherwise a tap or a brick leads to PlayEffect, and two seconds later
 * CleanBalloon tells the pump and destroys it.
 */
#include "Balloon.h"
#include "Pump.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Contact.h"

namespace KivoWorld::House {

using CollisionLayer = Core::Helpers::Extensions::LayerMaskExtensions::LayerName;

COMPONENT(Balloon);

static constexpr float FORCE_INCREMENT = 0.01f, MIN_RANDOM_FORCE_INCREMENT = 0.3f, MAX_RANDOM_FORCE_INCREMENT = 1;
static constexpr float TURNS = 0.17453292f;                 // radians
static constexpr double CHANGES = 0.5;                      // seconds between two winds
static constexpr int BALLOON_PATH_SIZE = 5;
static constexpr float FLIES = 2, BALLOON_EXPLOSION_LIFETIME = 2;       // seconds

void Balloon::Initialized(Ref<Pump> pump, BalloonState state, BalloonType type, const BalloonFacade& facade, Color color) {
    _pump = pump;
    _balloonState = state;
    _balloonType = type;
    Show(facade);
    _svgRenderBall->color = _svgRenderFlat->color = color;
    // Leaves before the kick and the timer, as this one is moved by its path alone.
    if (state == BalloonState::NotFull) return FlyAway();
    _rigidbody->Kick({0, The<Random>().Between(MIN_RANDOM_FORCE_INCREMENT, MAX_RANDOM_FORCE_INCREMENT)});
    Every(CHANGES, CHANGES, this, &Balloon::ChangeForce);
}

void Balloon::Show(const BalloonFacade& facade) {
    _svgRenderBall->art = facade.Graphic;
    UpdateColliders(facade.ColliderSize, facade.ColliderOffset);
}

void Balloon::UpdateColliders(Vec2 size, Vec2 offset) {
    _collider->SetSize(size);
    // The touch shape is larger both ways: a body of 1 by 1 gets one of 2.6 by 2.6 with the
    // default of 1.6.
    _touchCollider->SetSize(size + _additionalCollisionDistanceForTouchDetection);
    for (const auto& collider : {_collider, _touchCollider}) collider->SetOffset(offset);
}

/// Across the screen to its other side, on a way that wobbles.
void Balloon::FlyAway() {
    // Kinematic and a trigger, so that neither forces nor collisions push it off its path.
    _rigidbody->type = BodyType::Kinematic;
    _collider->isTrigger = true;
    Random& random = The<Random>();
    const Vec3 from = Object().WorldPosition();
    // Left of the camera side is -1, which makes the step to the right: from x = -3 it heads for
    // 12.
    const float side = from.x < Camera::Main()->Object().WorldPosition().x ? -1 : 1;
    const Vec3 to = from + Vec3(-15 * side, random.Between(10.0f, 15.0f), 0);
    std::vector<Vec3> points;
    for (int i = 0; i < BALLOON_PATH_SIZE; ++i) {
        const float swing = i % 2 ? -1 : 1;
        // The points lie at 0, 0.2, 0.4, 0.6 and 0.8 of the way, each shifted to alternating
        // sides, so the path ends near four fifths of it.
        points.push_back(Blend(from, to, float(i) / BALLOON_PATH_SIZE) + Vec3(side * swing * random.Between(1.0f, 2.0f), swing * random.Between(1.0f, 3.0f), 0));
    }
    // Goes without CleanBalloon, so the pump gets no OnBalloonDestroyed for it.
    Along(Object(), std::move(points), FLIES).Ease(Ease::OutSine).OnDone([this] { Object().Destroy(); });
}

void Balloon::OnPhysicsStep() {
    if (_balloonState == BalloonState::Full && !_isBurst) _rigidbody->Push(_forceDirection * force * float(World::Get().time.delta));
}

void Balloon::ChangeForce() {
    force += FORCE_INCREMENT;
    const float angle = std::atan(_forceDirection.y / _forceDirection.x) + TURNS;
    _forceDirection = {std::sin(angle), std::cos(angle)};
}

void Balloon::OnContactEnter(const Contact& contact) {
    if (contact.isTrigger || _balloonState == BalloonState::NotFull || contact.other.Object().layer.index != int(CollisionLayer::Brick)) return;
    // Keeps OnTap from reshaping it: a brick bursts it at once.
    _balloonType = BalloonType::Normal;
    OnTap();
}

void Balloon::OnTap() {
    if (_isBurst || _balloonState == BalloonState::NotFull) return;
    // The exchange lets it change shape once at most; the next tap bursts it. With no shapes to
    // choose from, the first one does.
    if (std::exchange(_balloonType, BalloonType::Normal) == BalloonType::Reshapable && !_reshapableFacades.empty()) {
        _balloonTransSound.Play();
        Show(_reshapableFacades[std::size_t(The<Random>().Between(0, int(_reshapableFacades.size())))]);
        return _onReshaped();
    }
    _breakBalloonSound.Play();
    PlayEffect();
}

void Balloon::PlayEffect() {
    // This can be called without OnTap, so it has its own guard: _onBurst and the clean-up happen
    // once.
    if (std::exchange(_isBurst, true)) return;
    // The object lives on for the explosion. It stays where it burst, and without colliders it
    // can't be hit or tapped meanwhile.
    _rigidbody->type = BodyType::Kinematic;
    _rigidbody->velocity = Vec2(0);
    _svgRenderBall->Object().SetActive(false);
    for (const auto& collider : {_collider, _touchCollider}) collider->SetEnabled(false);
    if (_explodeAnimator) PlayExplosion(*_explodeAnimator, _svgRenderBall->color);
    _onBurst();
    After(BALLOON_EXPLOSION_LIFETIME, this, &Balloon::CleanBalloon);
}

void Balloon::PlayeWave() {
    _svgRenderBall->Object().SetActive(false);
    _svgRenderFlat->Object().SetActive(true);
    if (_waveAnimator) _waveAnimator->Play("wave");
}

void Balloon::PlayExplosion(FlipBook& animator, Color color) {
    animator.Get<Sprite>()->color = color;
    if (!animator.rows.empty()) animator.Play(std::next(animator.rows.begin(), The<Random>().Between(0, int(animator.rows.size())))->first);
}

void Balloon::CleanBalloon() {
    // Before Destroy, so that the pump is handed a balloon that still exists. There may be no
    // pump.
    if (_pump) _pump->OnBalloonDestroyed(*this);
    Object().Destroy();
}

}

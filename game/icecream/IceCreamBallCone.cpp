/*
 * Keeps two lists: the balls put on the cone, and those of them that have landed. AddBallToCone
 * fills the first and listens to the ball, whose events then add it to the second or take it off.
 * Changes of the landed count are reported with the number before and after. Once more than a set
 * number have landed, a new landing gives the pendulum energy according to how far from the middle
 * it is.
 */
#include "IceCreamBallCone.h"
#include "Glacimo.h"
#include "IceCreamGarnish.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/draw/SortingGroup.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamBallCone);

static constexpr float SLOWEST = 0.3f;
static constexpr int FRONT_BALL_ORDER = -100;

void IceCreamBallCone::OnCreate() {
    _pendulum2D->SetEnabled(false);
    if (_tappable) _tappable->OnTouch.Add(this, &IceCreamBallCone::HandleTouch);
}

void IceCreamBallCone::BackToParent(float duration, std::function<void()> onComplete) {
    _backToParentSequence.Kill();
    _backToParentSequence = Sequence(Object());
    _backToParentSequence.Append(To<Vec3>(Object(), Object().position, Vec3(0), duration).Ease(Ease::InOutQuad));
    // Scaling and turning run along with the glide, so onComplete comes after one duration, not
    // three.
    _backToParentSequence.Join(To<Vec3>(Object(), Object().scale, Vec3(1), duration));
    _backToParentSequence.Join(TurnTo(Object(), {}, duration));
    _backToParentSequence.Call(std::move(onComplete));
}

// Balls

std::vector<Ref<IceCreamBall>> IceCreamBallCone::Balls() const {
    // A copy, so callers can loop over it while a ball is taken off _balls.
    auto balls = _balls;
    std::erase_if(balls, [](const auto& ball) { return !ball || ball->IsEnding(); });
    return balls;
}

void IceCreamBallCone::AddBallToCone(IceCreamBall& ball) {
    _balls.push_back(ball);
    ball.Object().SetParent(Object(), Keep::WorldPlace);
    ball.SetIsDynamic(true);
    ball.StartAttachToCone();
    ball.OnDestroyAction.Add(this, &IceCreamBallCone::HandleDestroyBall);
    ball.OnLanding.Add(this, &IceCreamBallCone::AddLandingBall);
    ball.OnLoseLanding.Add(this, &IceCreamBallCone::RemoveLandingBall);
    _onStartAttachBall();
    // A ball that already rested may have sent its OnLanding before the cone listened.
    if (ball.HasLanded()) AddLandingBall(ball);
}

void IceCreamBallCone::AddLandingBall(IceCreamBall& ball) {
    // A repeated landing must not raise the count again.
    if (std::ranges::find(_landingBalls, Ref(ball)) != _landingBalls.end()) return;
    _landingBalls.push_back(ball);
    const int count = int(_landingBalls.size());
    OnBallCountChanged(count - 1, count);
    const auto& config = Glacimo::Configuration()->BallConfig;
    // With a factor of 2, a ball 0.5 to the right gives 1, one 0.5 to the left -1.
    if (count > config.ConeImbalanceBallCount) ImbalanceShake((ball.Object().WorldPosition().x - Object().WorldPosition().x) * config.ConeImbalanceFactor);
}

void IceCreamBallCone::RemoveLandingBall(IceCreamBall& ball) {
    // A ball that never landed changes no count and sends no event.
    if (!std::erase(_landingBalls, Ref(ball))) return;
    const int count = int(_landingBalls.size());
    OnBallCountChanged(count + 1, count);
}

// Undoes the lists and the listeners only: the ball's object is still a child of the cone, and its
// body stays as it is.
void IceCreamBallCone::RemoveBallByDrop(IceCreamBall& ball) {
    std::erase(_balls, Ref(ball));
    ball.OnDestroyAction.Remove(this, &IceCreamBallCone::HandleDestroyBall);
    ball.OnLanding.Remove(this, &IceCreamBallCone::AddLandingBall);
    ball.OnLoseLanding.Remove(this, &IceCreamBallCone::RemoveLandingBall);
    RemoveLandingBall(ball);
}

void IceCreamBallCone::HandleDestroyBall(IceCreamBall& ball) {
    const int count = int(_landingBalls.size());
    // Comes before OnDestroyBall, so listeners who ask for the balls no longer find this one.
    RemoveBallByDrop(ball);
    OnDestroyBall(ball);
    OnBallCountChanged(count, int(_landingBalls.size()));
}

void IceCreamBallCone::SetBallsGravityEnable(bool isOn) {
    for (const auto& ball : Balls()) ball->SetGravityEnabled(isOn);
}

void IceCreamBallCone::SetBallsIsDynamic(bool isDynamic) {
    for (const auto& ball : Balls()) ball->SetIsDynamic(isDynamic);
}

Ref<IceCreamBall> IceCreamBallCone::GetRandomBallInXPosition(float x) const {
    auto balls = Balls();
    // Testing at the ball's own height leaves only the sideways distance to count.
    std::erase_if(balls, [&](const auto& ball) { return !ball->IsPointInBall({x, ball->Object().WorldPosition().y, 0}); });
    return balls.empty() ? nullptr : Core::Helpers::Extensions::ListExtensions::RandomEntry(balls);
}

Core::Helpers::MinMaxRange IceCreamBallCone::GetBoundsRect() const {
    // Starts inside out, so the first ball sets both ends. Without balls start stays above end,
    // which callers must expect.
    Core::Helpers::MinMaxRange range{float(INT32_MAX), float(INT32_MIN)};
    for (const auto& ball : Balls()) range = {std::min(range.start, ball->GetMinX()), std::max(range.end, ball->GetMaxX())};
    return range;
}

/// The lowest one in front.
void IceCreamBallCone::OnUpdate() {
    if (!_isNeedUpdateSorting) return;
    // Also drops balls that are gone or ending from the list for good.
    _balls = Balls();
    std::ranges::stable_sort(_balls, {}, [](const auto& ball) { return ball->Object().position.y; });
    int order = FRONT_BALL_ORDER;
    // The lowest gets -100, the next -101 and so on; equal heights keep their order.
    for (const auto& ball : _balls) ball->template Get<SortingGroup>()->order = order--;
}

// It sways

void IceCreamBallCone::StartImbalance() {
    _pendulum2D->SetEnabled(true);
    // The anchor is worked out once, from where the cone stands now.
    _pendulum2D->SetAnchor(Object().ToWorld() * _pendulumAnchorOffset);
    _pendulum2D->Play();
}

void IceCreamBallCone::EndImbalance() {
    _pendulum2D->Stop();
    _pendulum2D->SetEnabled(false);
}

// Sprinkles

void IceCreamBallCone::AddGarnish(const IceCreamGarnishConfig& config, int atMost, const Vec3& place, const Vec3& velocity) {
    if (atMost < 1) return;
    auto& random = The<Random>();
    const auto garnish = Glacimo::Configuration()->GarnishPrefab->Instantiate(&Object())->Get<IceCreamGarnish>();
    garnish->ApplyGarnishConfig(config);
    garnish->Object().SetWorldPosition(place);
    // x and y are weakened separately, so pieces differ in direction as well as speed: 10 sideways
    // becomes 3 to 10.
    garnish->DropByBaseVelocity(velocity * Vec3(random.Between(SLOWEST, 1.0f), random.Between(SLOWEST, 1.0f), 1));
}

void IceCreamBallCone::AddParticle(SceneObject& particle) {
    DestroyParticle();
    _particle = particle;
    particle.SetParent(*_particleParent);
    // Only after SetParent, since these values are relative to the parent.
    static_cast<Transform&>(particle) = {};
}

void IceCreamBallCone::DestroyParticle() {
    if (_particle) _particle->Destroy();
    _particle = nullptr;
}

}

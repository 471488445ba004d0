/*
 * Turns the handling of a bottle into pieces of garnish. A tap lets out one, a timer lets out more
 * while the bottle is held, and ShakeDetector turns sharp changes of direction into bursts; they
 * all end in OnCreateGarnish, whose listeners get the place and speed. A drop that no area takes
 * ends this for good: the bottle falls and destroys itself below a fixed height.
 */
#include "GarnishBottle.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "engine/motion/Tween.h"

namespace KivoWorld::IceCream {

COMPONENT(GarnishBottle);

static constexpr float TURN_TIME = 0.2f;

std::optional<Vec2> ShakeDetector::Move(Vec2 position, double time) {
    const float passed = float(time - std::exchange(_lastDraggingTime, time));
    const Vec2 way = position - _lastDraggingPosition;
    // Tiny moves leave the stored position as it is, so slow ones add up until they count.
    if (passed <= 0 || length(way) < GARNISH_DRAGGING_IGNORE_DISP) return {};
    const Vec2 direction = normalize(way);
    // The dot product of two unit vectors is the cosine of the turn: 60 degrees gives 0.5 and is
    // no shake, 80 degrees gives 0.17 and is one.
    const bool isShake = dot(std::exchange(_lastDraggingDirection, direction), direction) < SAME_WAY;
    _lastDraggingPosition = position;
    return isShake ? std::optional(way / passed) : std::nullopt;
}

void GarnishBottle::OnCreate() {
    DraggableItem::OnCreate();
    Get<KivRaycastReceiver>()->OnTouchAndRelease.Add(this, &GarnishBottle::HandleTouchAndRelease);
}

void GarnishBottle::SetGarnishConfig(const IceCreamGarnishConfig& config, bool isNew) {
    _garnishConfig = &config;
    _newSign->SetActive(isNew);
}

void GarnishBottle::OnUpdate() {
    if (Object().WorldPosition().y < GARNISH_BOTTLE_DESTROY_Y) Object().Destroy();
}

// Pieces

void GarnishBottle::HandleTouchAndRelease(KivRaycastHit) {
    if (_canGenericGarnish && !IsBeingDragged()) GenericGarnish(_normalDropVelocity);
}

void GarnishBottle::GenericGarnish(const Vec3& velocity) {
    _onGenericGarnish();
    OnCreateGarnish(*this, _garnishParent->WorldPosition(), velocity);
}

void GarnishBottle::GenericGarnish(const Vec3& velocity, int count) {
    for (; count > 0; --count) {
        // Only the length of the velocity counts, its direction is replaced: speed 2 at 30 degrees
        // gives (1, -1.73, 0).
        const float angle = glm::radians(The<Random>().Between(-_garnishConfig->RandomAngle, _garnishConfig->RandomAngle));
        GenericGarnish(length(velocity) * Vec3(std::sin(angle), -std::cos(angle), 0));
    }
}

void GarnishBottle::TriggerDelayDrop() {
    // Starting again puts the next drop off by a full span, so a shake delays it.
    _defaultDropHandle.Cancel();
    _defaultDropHandle = Every(_defaultDropSpan, _defaultDropSpan, this, &GarnishBottle::DropByDefault);
}

// In a hand

void GarnishBottle::OnDragStart(KivCommon::KivDrag& drag) {
    DraggableItem::OnDragStart(drag);
    _newSign->SetActive(false);
    TurnTo(Object(), _pickRotation, TURN_TIME);
    TriggerDelayDrop();
}

GarnishBottle::Areas GarnishBottle::OnDragging(KivCommon::KivDrag& drag) {
    if (const auto speed = _shakes.Move(Vec2(Object().WorldPosition()), World::Get().time.now)) {
        _onShake();
        TriggerDelayDrop();
        const auto [least, below] = std::pair(_garnishConfig->MinDropCountPerShake, _garnishConfig->MaxDropCountPerShake);
        GenericGarnish(Vec3(*speed, 0), The<Random>().Between(least, below));
    }
    return DraggableItem::OnDragging(drag);
}

/// Nobody takes it: it falls.
void GarnishBottle::OnTriggerAreaFailed() {
    _defaultDropHandle.Cancel();
    // The flag falls once, so the release is announced once, and taps on the falling bottle let
    // nothing out.
    if (!std::exchange(_canGenericGarnish, false)) return;
    OnStartRelease(*this);
    Get<RigidBody>()->type = BodyType::Dynamic;
    EnableDraggable(false);
}

}

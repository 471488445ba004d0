/*
 * Moves a brick from its spawn point to its place in the construction and switches between
 * scripted motion and physics. Initialize must come before PlayAppearingAnimation, which reads the
 * target from the stored entry.
 */
#include "Brick.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(Brick);

static constexpr float RISES = 0.45f;               // seconds

void Brick::OnCreate() {
    if (!_physicalItem) _physicalItem = Get<PhysicalItem2D>();
    if (!_svgRenderer) _svgRenderer = Object().GetBelow<Sprite>();
}

void Brick::Initialize(const BrickEntry& entry) {
    _entry = entry;
    _svgRenderer->color = entry.BrickColor;
}

void Brick::PlayAppearingAnimation() {
    // Kinematic and not draggable during the flight, so neither physics nor the child works
    // against the tweens.
    TogglePlayableBrick(false);
    _appearing.Kill();
    SceneObject& object = Object();
    const Vec3 to = _entry.LocalPosition;
    // Over 1.5 seconds x glides to its place. Meanwhile y rises 3 units in the first 0.45, then
    // falls and bounces for the remaining 1.05.
    _appearing = Sequence(*this).Insert(0, To(object, object.position.x, to.x, APPEAR_DURATION).Ease(Ease::OutQuad))
                     .Insert(0, To(object, object.position.y, object.position.y + MOVE_UP_OFFSET, RISES).Ease(Ease::OutQuad))
                     .Insert(0, To(object, object.scale, _entry.LocalScale, RISES))
                     .Insert(RISES, To(object, object.position.y, to.y, APPEAR_DURATION - RISES).Ease(Ease::OutBounce))
                     .OnDone([this] { _onLanded(); });
}

void Brick::PlayEndingAnimation() {
    // The flight and any dragging end first, so nothing goes on moving an object that is about to
    // be destroyed.
    _appearing.Kill();
    _physicalItem->ForceStopDragging();
    TogglePlayableBrick(false);
    Object().Destroy();
}

void Brick::TogglePlayableBrick(bool isOn) {
    _physicalItem->ResetRigidbodyType(isOn ? BodyType::Dynamic : BodyType::Kinematic);
    _physicalItem->ToggleDraggable(isOn);
}

}

/*
 * Carries an addon from its holder to a ball. Dragging tweens its scale and offset, letting go
 * makes its body dynamic, and the first contact with a ball on a landing layer attaches it; one
 * that meets none is destroyed far below.
 */
#include "GlcAddonItem.h"
#include "IceCreamBallCone.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(GlcAddonItem);

static constexpr float SCALE_TIME = 1;

void GlcAddonItem::SetConfig(const IceCreamAddonConfig& config, bool isNew) {
    _config = &config;
    _newSign->SetActive(isNew);
    Object().scale = Vec3(_appearScale);
}

void GlcAddonItem::OnStartDrag() {
    _newSign->SetActive(false);
    To<Vec3>(Object(), Object().scale, Vec3(_landingScale), SCALE_TIME);
    _moveTweener = To<Vec3>(Object(), Object().position, _dragOffset, _dragOffsetDuration);
}

void GlcAddonItem::OnEndDrag() {
    _moveTweener.Kill();
    const auto body = Get<RigidBody>();
    body->type = BodyType::Dynamic;
    body->velocity = Vec2(0);
}

void GlcAddonItem::OnUpdate() {
    if (Object().WorldPosition().y < ADDON_ITEM_DESTROY_Y) Object().Destroy();
}

void GlcAddonItem::CheckLanding(SceneObject& object) {
    const auto body = Get<RigidBody>();
    // The body turns dynamic only in OnEndDrag, so an item that is still carried passes through
    // balls without sticking.
    if (!body || body->type != BodyType::Dynamic || !_landingLayers.Has(object.layer)) return;
    if (object.Get<IceCreamBallCone>()) return Get<Collider>()->SetEnabled(false);             // then it falls past it
    if (const auto ball = object.GetAbove<IceCreamBall>()) AttachToBall(*ball);
}

void GlcAddonItem::AttachToBall(IceCreamBall& ball) {
    OnLanding(*this);
    // The scale tween from OnStartDrag lasts a second and may still be running.
    KillTweens(Object());
    Get<RigidBody>()->Destroy();
    Get<Collider>()->Destroy();
    ball.AttachAddonItem(*this);
    _onAttach();
}

void GlcAddonItem::DetachFromBall() {
    _onDetach();
    After(_destroyFromBallDelay, this, [this] { Object().Destroy(); });
}

}

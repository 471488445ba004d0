#include "IceCreamBall.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(IceCreamBall);

static constexpr std::size_t EVERY_BALL_MAX_GARNISH_NUM = 25;

void IceCreamBall::Apply(const IceCreamBaseLayerConfig& flavour, const VectorImage& pattern) {
    _baseLayer = flavour;
    _flavour->art = flavour.Image;
    _pattern->art = pattern;
    _fringe->color = flavour.ParticleColor;
}

void IceCreamBall::ScrollByOffset(Vec2 offset) {
    for (const auto& layer : {_flavour, _pattern}) layer->offset += offset / GetSize();
}

void IceCreamBall::SetInMaking(bool isMaking) {
    _fringe->Object().SetActive(!isMaking);
    EnableDraggable(!isMaking);
    if (!isMaking) KeepPlace();
}

void IceCreamBall::TryToAttach(const IsIgnored& isIgnored, std::optional<Vec2> desiredPosition, bool useTween) {
    if (!_isEaten) ReturningItem::TryToAttach(isIgnored, desiredPosition, useTween);
}

void IceCreamBall::AnimationToBeenEat(const Vec3& mouth, const Handler<IceCreamBall&>& onArrive) {
    _isEaten = true;
    EnableDraggable(false);
    const auto& config = Glacimo::Configuration()->BallConfig;
    Sequence flight(Object());
    flight.Append(MoveTo(Object(), mouth, distance(Vec2(Object().WorldPosition()), Vec2(mouth)) / config.BallMoveSpeed).Ease(Ease::OutQuad));
    flight.Call([this, onArrive] { onArrive(*this); });
    flight.Append(To<Vec3>(Object(), Object().scale, Vec3(0), config.ScaleIntoMouthDuration));
    flight.Call([this] { Object().Destroy(); });
}

void IceCreamBall::AttachGarnish(SceneObject& garnish) {
    _garnishes.push_back(garnish);
    if (_garnishes.size() <= EVERY_BALL_MAX_GARNISH_NUM) return;
    _garnishes.front()->Destroy();
    _garnishes.pop_front();
}

void IceCreamBall::AttachSauce(Color color) {
    _sauce->Object().SetActive(true);
    _sauce->color = color;
}

void IceCreamBall::AttachAddonItem(Jobs::ReturningItem& item) {
    const auto last = std::exchange(_addonItem, Ref(item));
    if (!last || last == _addonItem) return;
    last->SetEnabled(true);
    last->ReturnToOriginalPosition();
}

}

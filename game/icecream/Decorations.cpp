/*
 * Lets sauce, sprinkles and larger addons land on the balls of the cone. While a bottle is
 * dragged, a timer and the shake detector decide when pieces fall; a piece picks a ball below the
 * spout, becomes its child and is handed over on landing. An addon looks for a ball close by and
 * stays on it. Both measure in the ball's own coordinates, so what lands moves along with the
 * ball.
 */
#include "Decorations.h"
#include "IceCreamBallCone.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::IceCream {

using Core::Helpers::Extensions::ListExtensions::RandomEntry;
COMPONENT(GarnishBottle);
COMPONENT(GlcAddonItem);

static constexpr float TURN_TIME = 0.2f, SPREAD = 0.35f, FALL_TIME = 0.35f, FALL_DEPTH = 6, EDGE = 0.8f, NEAR = 1.4f, LEAN = 30;
static constexpr int PIECES_PER_SHAKE = 4;

// True when the way turns by more than about 72 degrees, as the dot product of the two unit
// directions is then below 0.3. The first call only stores the position, and the first real move
// only gives a direction. Moves shorter than 0.01 leave the stored position alone, so a slow drag
// adds up until it counts.
bool ShakeDetector::Move(Vec2 position) {
    const Vec2 way = position - _lastDraggingPosition.value_or(position);
    if (!_lastDraggingPosition) _lastDraggingPosition = position;
    if (length(way) < GARNISH_DRAGGING_IGNORE_DISP) return false;
    _lastDraggingPosition = position;
    const auto last = std::exchange(_lastDraggingDirection, normalize(way));
    return last && dot(*last, *_lastDraggingDirection) < SAME_WAY;
}

void GarnishBottle::OnDragStart(KivCommon::KivDrag& drag) {
    ReturningItem::OnDragStart(drag);
    _shakes = {};
    TurnTo(Object(), _pourRotation, TURN_TIME);
}

GarnishBottle::Areas GarnishBottle::OnDragging(KivCommon::KivDrag& drag) {
    _wait += float(World::Get().time.delta);
    // Drop sets the wait back to zero, so a shake also puts off the next regular drop.
    if (_shakes.Move(Vec2(Object().WorldPosition()))) Drop(_isSauce ? 1 : PIECES_PER_SHAKE);
    else if (_wait > _defaultDropSpan) Drop(1);
    return ReturningItem::OnDragging(drag);
}

void GarnishBottle::OnDragEnd(KivCommon::KivDrag& drag) {
    // Before the base call, as tweens which that starts on this object would be stopped too.
    KillTweens(Object());
    ReturningItem::OnDragEnd(drag);
}

void GarnishBottle::Drop(int count) {
    _wait = 0;
    if (_dropSound) Presentation::SoundManagerGame::PlaySfx(_dropSound, Object());
    for (int i = 0; i < count; ++i) DropOne();
}

/// Onto any of the balls below, or past them.
void GarnishBottle::DropOne() {
    auto& random = The<Random>();
    const auto piece = _garnishPrefab->Instantiate(&Object().Top());
    const Vec3 from = _garnishParent->WorldPosition() + Vec3(random.Between(-SPREAD, SPREAD), 0, 0);
    piece->SetWorldPosition(from);
    piece->rotation = Angles(random.Between(0.0f, 360.0f));
    piece->Get<Sprite>()->art = RandomEntry(_itemTextures);
    piece->Get<Sprite>()->color = RandomEntry(_colors);
    auto balls = World::Get().First<IceCreamBallCone>()->Balls();
    std::erase_if(balls, [&](const auto& ball) { return std::abs((ball->Object().FromWorld() * Vec4(from, 1)).x) > ball->GetRadius() * EDGE; });
    if (balls.empty()) {
        MoveTo(*piece, from - Vec3(0, FALL_DEPTH, 0), FALL_TIME * 2).Ease(Ease::InQuad).OnDone([piece] { piece->Destroy(); });
        return;
    }
    const auto ball = RandomEntry(balls);
    piece->SetParent(ball->Object(), Keep::WorldPlace);
    // The filter above keeps x within 0.8 of the radius, so the root is real. With radius 1 and x
    // 0.8 it is 0.6, top is 0.48, and the piece lands between -0.24 and 0.48.
    const float x = piece->position.x, top = std::sqrt(ball->GetRadius() * ball->GetRadius() - x * x) * EDGE;
    To(*piece, piece->position.y, random.Between(-top / 2, top), FALL_TIME).Ease(Ease::InQuad).OnDone([this, ball, piece] {
        if (_isSauce) ball->AttachSauce(piece->Get<Sprite>()->color);
        if (_isSauce) piece->Destroy();
        else ball->AttachGarnish(*piece);
    });
}

void GlcAddonItem::TryToAttach(const IsIgnored&, std::optional<Vec2>, bool) {
    const Vec3 place = Object().WorldPosition();
    // The first ball within 1.4 radii is taken, not the nearest one.
    for (const auto& ball : World::Get().First<IceCreamBallCone>()->Balls()) {
        const Vec2 there = ball->Object().FromWorld() * Vec4(place, 1);
        if (length(there) > ball->GetRadius() * NEAR) continue;
        ball->AttachAddonItem(*this);
        EnableDraggable(false);
        Object().SetParent(ball->Object(), Keep::WorldPlace);
        // At x 1.2 the foot is held at 0.8, and the item leans by -24 degrees.
        const Vec2 foot{std::clamp(there.x, -EDGE, EDGE), ball->GetRadius() * EDGE / 2};
        To<Vec3>(Object(), Object().position, Vec3(foot, 0), TURN_TIME).Ease(Ease::OutQuad);
        To<Vec3>(Object(), Object().scale, Vec3(_landingScale), TURN_TIME);
        TurnTo(Object(), Angles(-foot.x * LEAN), TURN_TIME).OnDone([this] { SetEnabled(false); });     // it stays there in the steps to come
        return _onAttach();
    }
    OnTriggerAreaFailed();
}

}

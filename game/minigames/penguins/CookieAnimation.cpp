/*
 * Moves a food along a way in an endless loop. StartAnim notes where the way begins and asks the
 * subclass's Move for a tween; OnUpdate asks again when that beginning has shifted, and StopAnim
 * ends it. Food must be set before StartAnim, since Move puts the food on the beginning at once,
 * even when the tween itself is delayed.
 */
#include "CookieAnimation.h"
#include "Food.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

BASE(CookieAnimation);
COMPONENT(CookiePathAnimation);
COMPONENT(CookieTweenAnimation);

static constexpr float THERE = 1;                   // seconds to the other place
static constexpr int STRAIGHT = 8;                  // points between two corners keep the way between them straight

void CookieAnimation::StartAnim(float delay) {
    if (std::exchange(Started, true)) return;
    _from = Object().WorldPosition();
    _cacheTween = Move().Ease(Ease::Linear).Delay(delay);
}

/// When the window is turned its way is another one.
void CookieAnimation::OnUpdate() {
    if (!Started || _from == Object().WorldPosition()) return;
    _from = Object().WorldPosition();
    // Without this the old tween would go on pulling the same food along the old way.
    _cacheTween.Kill();
    _cacheTween = Move().Ease(Ease::Linear);
}

void CookieAnimation::StopAnim() {
    _cacheTween.Kill();
    Destroy();
}

/// The food stays behind the penguins.
Vec3 CookieAnimation::PlaceAt(const SceneObject& point) const { return Vec3(Vec2(point.WorldPosition()), Food->Object().WorldPosition().z); }

Tween CookiePathAnimation::Move() {
    SceneObject& food = Food->Object();
    food.SetWorldPosition(PlaceAt(Object()));
    std::vector<Vec3> way;
    Vec3 last = food.WorldPosition();
    for (const auto& point : _points) {
        const Vec3 next = PlaceAt(*point);
        // Seven points go between two corners: from x 0 to x 8 they lie at 1 to 7, and the corner
        // itself follows.
        if (pathType == PathType::Linear)
            for (int i = 1; i < STRAIGHT; ++i) way.push_back(Blend(last, next, float(i) / STRAIGHT));
        way.push_back(next);
        last = next;
    }
    // Indexed by LoopType, so the order here must match that enum.
    static constexpr Tween::Loops HOW[]{Tween::RESTART, Tween::BACK_AND_FORTH, Tween::ADD_UP};
    return Along(food, std::move(way), speed).Loop(Tween::ENDLESS, HOW[int(loopType)]);
}

Tween CookieTweenAnimation::Move() {
    SceneObject& food = Food->Object();
    food.SetWorldPosition(PlaceAt(Object()));
    return MoveTo(food, PlaceAt(*_endingPoint), THERE).Loop(Tween::ENDLESS, Tween::BACK_AND_FORTH);
}

}

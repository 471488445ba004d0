/*
 * Remembers an object's home and brings it back there by a tween. The home is taken on enabling
 * and again at each level reset, and one tween at a time leads back to it.
 */
#include "BcCachePosition.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables {

COMPONENT(BcCachePosition);
COMPONENT(BcCacheLocalPosition);
COMPONENT(BcCacheWorldPosition);

static constexpr float AT_HOME = 0.01f;              // units: the way back may end a little beside it

void BcCachePosition::OnEnable() {
    if (const auto controller = MinigameController::Instance()) controller->OnResetLevelAction.Add(this, &BcCachePosition::CachePosition);
    CachePosition();
}

void BcCachePosition::OnDisable() {
    if (const auto controller = MinigameController::Instance()) controller->OnResetLevelAction.Remove(this, &BcCachePosition::CachePosition);
    MoveTween.Kill();
}

void BcCachePosition::ReturnToPosition(TweenerCallback callback) {
    // While a return is running, a further call is dropped together with its callback.
    if (!MoveTween.Running()) ReturnBy(MoveTo(Target(), CachedPosition, Speed), std::move(callback));
}

void BcCachePosition::ReturnBy(Tween move, TweenerCallback callback) {
    MoveTween = move.Ease(Ease::InOutSine).OnDone(std::move(callback));
}

void BcCacheLocalPosition::ReturnToPosition(TweenerCallback callback) {
    // Drives the position below the parent, so the way home stays right when the parent moves.
    if (!MoveTween.Running()) ReturnBy(To(Target(), Target().position, CachedPosition, Speed), std::move(callback));
}

void BcCacheLocalPosition::MoveHome(Vec2 place) {
    Vec3& here = Target().position;
    // Has to be judged against the old home, before the next line replaces it. A piece on its way
    // back counts as home; one lying elsewhere stays put and only gets a new goal.
    const bool isHome = distance(Vec2(here), Vec2(CachedPosition)) < AT_HOME || MoveTween.Running();
    CachedPosition = Vec3(place, CachedPosition.z);
    if (!isHome) return;
    MoveTween.Complete();                           // so that whoever waits for it hears of its arrival
    here = Vec3(place, here.z);
}

}

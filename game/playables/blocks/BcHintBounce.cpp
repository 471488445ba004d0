/*
 * Watches for touches during a level and bounces the level's objects when one lands too far from
 * them. The start of a level begins a short wait, after which touches are listened to; the end of
 * a level removes the controller handlers, and destruction also drops the tween and the input.
 */
#include "BcHintBounce.h"
#include "TweenerHelper.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables {

using namespace Core::Input;

COMPONENT(BcHintBounce);

static constexpr float InputStartDelay = 1;         // seconds
static constexpr float DistanceFromCamera = 5;
static constexpr float GROWS_BY = 1.1f;

void BcHintBounce::OnCreate() {
    const auto controller = MinigameController::Instance();
    if (!controller) return;
    controller->OnStartLevelAction.Add(this, &BcHintBounce::OnStartLevelAction);
    controller->OnEndLevelAction.Add(this, &BcHintBounce::ClearListeners);
}

void BcHintBounce::ClearListeners() {
    const auto controller = MinigameController::Instance();
    if (!controller) return;
    controller->OnStartLevelAction.Remove(this, &BcHintBounce::OnStartLevelAction);
    controller->OnEndLevelAction.Remove(this, &BcHintBounce::ClearListeners);
}

void BcHintBounce::OnDestroy() {
    ClearListeners();
    _sequence.Kill();
    _input.reset();
}

Routine BcHintBounce::Listen() {
    AWAIT(Seconds(InputStartDelay));
    // Checked after the wait, so that of two overlapping waits only the first creates an input.
    if (_input) co_return;
    _input = std::make_unique<UserInput>(nullptr, std::make_shared<StandartTouchValidator>(0));
    _input->Listener = {this, *this};
}

void BcHintBounce::DoTouchDown(Vec2 position) {
    if (IsSequencePlaying()) return;
    const Vec2 touched = Camera::Main()->ToWorld(position, DistanceFromCamera);
    // With the default of 3, a touch 2.9 away from one object prevents the bounce, while one
    // exactly 3 away from its nearest object sets it off.
    const auto isNear = [&](const auto& item) { return item && distance(Vec2(item->WorldPosition()), touched) < _minimumDistanceAway; };
    if (std::ranges::none_of(GetActiveObjects(), isNear)) PlayBounce();
}

const std::vector<Ref<SceneObject>>& BcHintBounce::GetActiveObjects() {
    if (!_activeObjects) {
        _activeObjects = _items;
        std::erase_if(*_activeObjects, [](const auto& item) { return !item->IsActive(); });
    }
    return *_activeObjects;
}

void BcHintBounce::PlayBounce() {
    // Called for its effect: it fills the optional list that the next lines dereference. The list
    // is kept between bounces, so objects that are gone since then are dropped here.
    GetActiveObjects();
    std::erase_if(*_activeObjects, [](const auto& item) { return !item; });
    _sequence = TweenerHelper::BounceItems(*_activeObjects, GROWS_BY, 1);
}

}

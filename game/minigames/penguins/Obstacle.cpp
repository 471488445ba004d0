/*
 * Turns collider contacts into calls on the penguin that touched, and fits objects to the user
 * interface. A bump passes the loss set in Setup to HitObstacle and then pulses the obstacle,
 * while contact with a UIObstacle slides a penguin that isn't held to a fixed spot.
 * MoveToUIElementByTag looks for its element until it has a place for the current window size.
 */
#include "Obstacle.h"
#include "Pinguin.h"
#include "engine/data/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Stage.h"
#include "engine/physics/Contact.h"
#include "game/playables/blocks/TweenerHelper.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables::CategoryGames::PuffyPinguin {

COMPONENT(Obstacle);
COMPONENT(UIObstacle);
COMPONENT(MoveToUIElementByTag);

static constexpr float PULSE_SCALE = 1.2f, PULSES = 0.1f;
static constexpr int PULSE_COUNT = 3;

void Obstacle::Setup(int lostOnCollision, const VectorImage& graphic) {
    _lostOnCollision = lostOnCollision;
    _visualSvg->art = graphic;
    // The target size is taken before the scale drops to zero, so the obstacle grows from nothing
    // to the size its template had.
    const Vec3 size = std::exchange(Object().scale, Vec3(0));
    _tweenScale = To<Vec3>(Object(), Object().scale, size, ScaleTime);
    if (const auto game = MinigameController::Instance()) game->OnReachedGoalAction.Add(this, &Obstacle::OnReachGoal);
}

void Obstacle::OnReachGoal() {
    _cachedSequence.Kill();
    _tweenScale.Kill();
    _tweenScale = To<Vec3>(Object(), Object().scale, Vec3(0), ScaleTime);
}

void Obstacle::PlayAnimation() {
    _effectController->Play();
    _cachedSequence.Kill();
    // A pulse cut short leaves an odd scale, and the next one would build on it.
    Object().scale = Vec3(1);
    _cachedSequence = TweenerHelper::BounceItem(Object(), PULSE_SCALE, PULSE_COUNT, PULSES);
}

void Obstacle::OnContactEnter(const Contact& contact) {
    const auto tracker = LevelGoalTracker::Instance();
    const auto penguin = contact.other.Get<Pinguin>();
    // Once no score is left, bumps cost nothing.
    if (!penguin || !tracker || tracker->ScoreLeft() <= 0) return;
    penguin->HitObstacle(_lostOnCollision, Object().WorldPosition());
    PlayAnimation();
}

void UIObstacle::OnContactStay(const Contact& contact) {
    if (const auto penguin = contact.other.Get<Pinguin>(); penguin && !penguin->IsBeingDragged()) penguin->RepositionPinguin(_repositionTransform->WorldPosition());
}

/// A later level slides in, and its things with it: only when it begins does it lie still.
void MoveToUIElementByTag::OnCreate() {
    if (const auto game = MinigameController::Instance()) game->OnStartLevelAction.Add(this, &MoveToUIElementByTag::Forget);
}

void MoveToUIElementByTag::OnUpdate() {
    if (_window == The<Stage>().size) return;
    const auto element = World::Get().Tagged(_tag);
    const auto pixel = element ? The<Stage>().ToPixels(*element, Vec3(0)) : std::nullopt;
    // The window size isn't noted yet, so the search goes on next frame.
    if (!pixel) return;
    Object().SetWorldPosition(Vec3(Vec2(Camera::Main()->ToWorld(*pixel, 0)), Object().WorldPosition().z));
    _window = The<Stage>().size;
}

}

/*
 * Moves a walker between two marked places while its walking animation plays. Either intro starts
 * the same routine with another destination, and the caller's callback waits for the drawn walking
 * time, not for the tween.
 */
#include "BcMoveTween.h"
#include "TweenerHelper.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(BcMoveTween);

void BcMoveTween::Initialize() {
    if (BeginInitialize()) TransformToMove->SetWorldPosition(_startPosition->WorldPosition());
}

void BcMoveTween::StartIntroIn(std::function<void()> complete) {
    if (IsAwake()) Start(Walk(_endPosition, std::move(complete)));
}

void BcMoveTween::StartIntroOut(std::function<void()> complete) {
    if (IsAwake()) Start(Walk(_startPosition, std::move(complete)));
}

Routine BcMoveTween::Walk(Ref<SceneObject> destination, std::function<void()> complete) {
    ShowWalking(true);
    _moveTween = TweenerHelper::MoveTween(*this, destination->WorldPosition(), {});
    AWAIT(Seconds(RandomizedTime()));
    if (complete) complete();
}

void BcMoveTween::SetToEndPosition() { TransformToMove->SetWorldPosition(_endPosition->WorldPosition()); }

float BcMoveTween::RandomizedTime() {
    // A negative value means not drawn yet. Drawn once between the limits, say 1.8, the time then
    // holds for every later walk of this walker.
    if (_randomizedTime < 0) _randomizedTime = The<Random>().Between(_walkTimeMin, _walkTimeMax);
    return _randomizedTime;
}

void BcMoveTween::OnReachDestination(BcMoveTween&) { ShowWalking(false); }

void BcMoveTween::ShowWalking(bool isWalking) {
    if (_animator) _animator->Set(_moveAnimationName, isWalking);
}

}

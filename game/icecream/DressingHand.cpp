/*
 * Tracks the one ball being carried, from lifting to drop or loss. Both endings pass through
 * Release, which unsubscribes and clears the customer's gaze, and then tell the listeners which
 * ball was the origin.
 */
#include "DressingHand.h"

namespace KivoWorld::IceCream {

void DressingHand::LiftCopy(IceCreamBall& ball, SceneObject& parent, const KivRaycastHit& hit) {
    StartDragBall(ball.LiftCopy(parent), hit);
    _dressingOriginBall = ball;
}

// Sets no origin; for a copy, LiftCopy adds it afterwards.
void DressingHand::StartDragBall(IceCreamBall& ball, const KivRaycastHit& hit) {
    _dressingBall = ball;
    ball.OnItemDragEnd.Add(this, &DressingHand::Drop);
    ball.OnDestroyAction.Add(this, &DressingHand::Lose);
    ball.StartDressing(hit);
    if (_custom) _custom->SetWatchTarget(ball.Object());
    ShowBallTasteTypesMessage(ball);
}

Ref<IceCreamBall> DressingHand::Release() {
    const auto ball = std::exchange(_dressingBall, nullptr);
    ball->OnItemDragEnd.Remove(this, &DressingHand::Drop);
    ball->OnDestroyAction.Remove(this, &DressingHand::Lose);
    if (_custom) _custom->WatchNothing();
    ShowTasteTypeListMessage({}, "");
    return ball;
}

/// Over the cone or beside it: from here on it falls.
void DressingHand::Drop(House::DraggableBase&) {
    const auto ball = Release();
    ball->StopScaleTweener();
    ball->SetInDressing(false);
    ball->SetTouchable(false);
    _cone->AddBallToCone(*ball);
    if (_custom && _custom->IsPointInArea(Vec2(ball->Object().WorldPosition()))) _custom->PlayDontWant();       // not yet
    OnDrop(ShowOrigin());
}

void DressingHand::Lose(IceCreamBall&) {
    // While the owner is ending, a destroyed ball is no loss to report or to refill.
    if (_owner.IsEnding()) return;
    Release();
    OnLose(ShowOrigin());
}

Ref<IceCreamBall> DressingHand::ShowOrigin() {
    const auto origin = std::exchange(_dressingOriginBall, nullptr);
    if (origin) origin->Appear();
    return origin;
}

void DressingHand::Clear() {
    // Release takes the Lose handler off first, so the destruction is not reported as a loss.
    if (_dressingBall) Release()->Object().Destroy();
}

}

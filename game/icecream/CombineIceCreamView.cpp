/*
 * Collects finished balls in dishes and reports when each dish has one, then lets copies of them
 * be dressed onto a cone. ApplyNewBall finds a dish and sends the ball there, and HandleArrived
 * checks whether that was the last. A touch on a ball goes through LiftCopy to the hand, and the
 * cone's count comes back through CountChanged.
 */
#include "CombineIceCreamView.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

COMPONENT(CombineIceCreamView);

static constexpr float SETTLE_TIME = 0.3f;                  // until a ball has the size of its dish

void CombineIceCreamView::OnCreate() {
    if (_finishTimeline) _finishTimeline->ended.Add(this, &CombineIceCreamView::HandleFinished);
    _hand.OnLose.Add(this, &CombineIceCreamView::CopyLost);
}

Ref<IceCreamBallContainer> CombineIceCreamView::EmptySlot() const {
    // A dish counts as taken once a ball is on its way, so two balls do not head for the same one.
    const auto found = std::ranges::find_if(_completeSlots, [](const auto& slot) { return !slot->GetBall(); });
    return found == _completeSlots.end() ? nullptr : *found;
}

void CombineIceCreamView::ShowAnEmptySlot() {
    if (const auto slot = EmptySlot()) slot->Appear();
}

void CombineIceCreamView::ApplyNewBall(IceCreamBall& ball) {
    auto slot = EmptySlot();
    if (!slot) {
        // Listeners hear that all is complete before a random ball is destroyed to make room.
        OnCompleteAll();
        slot = Core::Helpers::Extensions::ListExtensions::RandomEntry(_completeSlots);
        slot->PopBall()->Object().Destroy();
    }
    slot->PutBall(ball, {this, &CombineIceCreamView::HandleArrived});
    ball.DoScale(Vec3(1), SETTLE_TIME);
    ball.SetInDressing(false);
    ball.OnTouch.Add(this, &CombineIceCreamView::LiftCopy);
}

void CombineIceCreamView::HandleArrived(IceCreamBallContainer&, IceCreamBall& ball) {
    ball.OnAttachedToSpoon();
    // Here balls on their way do not count: with three dishes, the event waits for the third
    // arrival. A ball that replaced another raises it again when it lands.
    if (std::ranges::all_of(_completeSlots, [](const auto& slot) { return slot->HasBallArrived(); })) OnCompleteAll();
}

void CombineIceCreamView::PlayFinishTimeline() {
    // Without a timeline the event comes within this call, so listeners must be added before.
    if (_finishTimeline) _finishTimeline->Play("");
    else OnFinishTimelineFinish();
}

std::vector<Ref<IceCreamBall>> CombineIceCreamView::PopCompleteBalls() {
    std::vector<Ref<IceCreamBall>> balls;
    for (const auto& slot : _completeSlots)
        if (const auto ball = slot->PopBall()) balls.push_back(ball);
    return balls;
}

// Onto a cone

void CombineIceCreamView::SetCone(IceCreamBallCone& cone) {
    _cone = cone;
    _hand.SetCone(cone);
    cone.OnBallCountChanged.Add(this, &CombineIceCreamView::CountChanged);
}

void CombineIceCreamView::CountChanged(int before, int now) {
    OnConeBallCountChange(before, now);
    // Raised at each change that leaves enough balls, not just the first: with a minimum of 3,
    // going from 3 to 4 raises it again.
    if (now >= Glacimo::Configuration()->BallConfig.IceCreamMinBallCount) OnFinishIceCream();
}

void CombineIceCreamView::LiftCopy(IceCreamBall& ball, KivRaycastHit hit) {
    // While the hand carries one copy, touches on other balls do nothing.
    if (_canDressingBall && _hand.IsFree()) _hand.LiftCopy(ball, *_newBallNode, hit);
}

}

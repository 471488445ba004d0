#include "CombineIceCreamView.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

COMPONENT(CombineIceCreamView);

static constexpr float SETTLE_TIME = 0.3f;                  // until a ball has the size of its dish

void CombineIceCreamView::OnCreate() {
    if (_finishTimeline) _finishTimeline->ended.Add(this, &CombineIceCreamView::HandleFinished);
}

Ref<IceCreamBallContainer> CombineIceCreamView::EmptySlot() const {
    const auto found = std::ranges::find_if(_completeSlots, [](const auto& slot) { return !slot->GetBall(); });
    return found == _completeSlots.end() ? nullptr : *found;
}

void CombineIceCreamView::ShowAnEmptySlot() {
    if (const auto slot = EmptySlot()) slot->Appear();
}

void CombineIceCreamView::ApplyNewBall(IceCreamBall& ball) {
    auto slot = EmptySlot();
    if (!slot) {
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
    if (!EmptySlot()) OnCompleteAll();
}

void CombineIceCreamView::PlayFinishTimeline() {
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
    cone.OnBallCountChanged.Add(this, &CombineIceCreamView::CountChanged);
}

void CombineIceCreamView::CountChanged(int before, int now) {
    OnConeBallCountChange(before, now);
    if (now >= Glacimo::Configuration()->BallConfig.IceCreamMinBallCount) OnFinishIceCream();
}

void CombineIceCreamView::LiftCopy(IceCreamBall& ball, KivRaycastHit hit) {
    if (_dressingBall || !_canDressingBall || !_cone) return;
    _dressingOriginBall = ball;
    _dressingBall = ball.LiftCopy(*_newBallNode);
    _dressingBall->OnItemDragEnd.Add(this, &CombineIceCreamView::DropCopy);
    _dressingBall->OnDestroyAction.Add(this, &CombineIceCreamView::CopyDestroyed);
    _dressingBall->StartDressing(hit);
}

void CombineIceCreamView::DropCopy(House::DraggableBase&) {
    const auto copy = std::exchange(_dressingBall, nullptr);
    copy->OnItemDragEnd.Remove(this, &CombineIceCreamView::DropCopy);
    copy->OnDestroyAction.Remove(this, &CombineIceCreamView::CopyDestroyed);
    std::exchange(_dressingOriginBall, nullptr)->Appear();
    copy->SetInDressing(false);
    _cone->AddBallToCone(*copy);
    if (_custom && _custom->IsPointInArea(Vec2(copy->Object().WorldPosition()))) _custom->PlayDontWant();
}

void CombineIceCreamView::CopyDestroyed(IceCreamBall&) {
    if (IsEnding()) return;
    _dressingBall = nullptr;
    if (const auto origin = std::exchange(_dressingOriginBall, nullptr)) origin->Appear();
    OnLoseBall();
}

}

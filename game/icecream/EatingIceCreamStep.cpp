#include "EatingIceCreamStep.h"
#include "Glacimo.h"
#include "Rewards.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(EatingIceCreamStep);

static constexpr float PAY_TIME = 3;

void EatingIceCreamStep::OnStepReady() {
    for (const auto& ball : _cone->Balls()) {
        ball->SetIsDynamic(true);
        ball->SetCarriable(true);
        ball->SetTouchable(true);
        ball->OnItemDragStart.Add(this, &EatingIceCreamStep::BallTaken);
        ball->OnItemDragEnd.Add(this, &EatingIceCreamStep::BallReleased);
        ball->OnDestroyAction.Add(this, &EatingIceCreamStep::BallGone);
    }
    _customRole->OnReactionEnd.Add(this, &EatingIceCreamStep::CheckEnd);
    _customRole->WantEat();
}

void EatingIceCreamStep::BallTaken(House::DraggableBase& ball) {
    ball.Get<IceCreamBall>()->SetIsDynamic(false);
    _customRole->WantEat();
}

void EatingIceCreamStep::BallReleased(House::DraggableBase& item) {
    const auto ball = item.Get<IceCreamBall>();
    if (!_customRole->IsCanFeed()) return ball->SetIsDynamic(true);
    _customRole->OpenMouth();
    ball->AnimationToBeenEat(_customRole->GetMouthPosition(), Glacimo::Configuration()->BallConfig.BallMoveToSlotSpeed, {this, &EatingIceCreamStep::BallInMouth});
}

void EatingIceCreamStep::BallInMouth(IceCreamBall& ball) {
    _customRole->EatBall(ball);
    ball.BeenEat();
}

void EatingIceCreamStep::BallGone(IceCreamBall&) {
    if (_customRole && _customRole->IsCanFeed()) CheckEnd();
}

void EatingIceCreamStep::CheckEnd() {
    if (_cone->GetBallCount() > 0) return _customRole->WantEat();
    if (std::exchange(_isInFinishProcess, true)) return;
    _customRole->PayCoin();
    OnPay();
    const bool isAllWon = Glacimo::Configuration()->GetAllLocked().empty();
    After(PAY_TIME, this, isAllWon ? &EatingIceCreamStep::FinishStepAndReStart : &EatingIceCreamStep::FinishStep);
}

}

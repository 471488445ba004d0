#include "EatingIceCreamStep.h"
#include "Glacimo.h"
#include "Rewards.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

COMPONENT(EatingIceCreamStep);

static constexpr float PAY_TIME = 3;

void EatingIceCreamStep::OnStepReady() {
    for (const auto& ball : _cone->Balls()) {
        ball->EnableDraggable(true);
        ball->OnItemDragStart.Add(this, &EatingIceCreamStep::BallTaken);
        ball->OnItemDragEnd.Add(this, &EatingIceCreamStep::BallReleased);
    }
    _customRole->OnReactionEnd.Add(this, &EatingIceCreamStep::CheckEnd);
    _customRole->WantEat();
}

void EatingIceCreamStep::BallTaken(House::DraggableBase&) { _customRole->WantEat(); }

void EatingIceCreamStep::BallReleased(House::DraggableBase& ball) {
    if (!_customRole->IsCanFeed()) return;                  // then it goes back
    _customRole->OpenMouth();
    ball.Get<IceCreamBall>()->AnimationToBeenEat(_customRole->GetMouthPosition(), {this, &EatingIceCreamStep::BallInMouth});
}

void EatingIceCreamStep::CheckEnd() {
    if (!Object().GetAllBelow<IceCreamBall>().empty()) return _customRole->WantEat();
    _customRole->PayCoin();
    OnPay();
    const bool isAllWon = Glacimo::Configuration()->GetAllLocked().empty();
    After(PAY_TIME, this, isAllWon ? &EatingIceCreamStep::FinishStepAndReStart : &EatingIceCreamStep::FinishStep);
}

}

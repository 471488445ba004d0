#include "DressIceCreamStep.h"
#include "Glacimo.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/jobs/runner/ItemCollector.h"

namespace KivoWorld::IceCream {

COMPONENT(DressIceCreamStep);

void DressIceCreamStep::OnStepReady() {
    for (std::size_t i = 0; i < _containers.size(); ++i) {
        const auto object = TakeSceneObjectAndAttach(ICECREAM_HOLD_BALL_ID_START + int(i), Object(), false);
        if (!object) continue;
        const auto ball = object->Get<IceCreamBall>();
        _containers[i]->AttachBall(*ball);
        ball->OnTouch.Add(this, &DressIceCreamStep::LiftCopy);
    }
    _cone->OnBallCountChanged.Add(this, &DressIceCreamStep::CountChanged);
    _cone->SetNeedUpdateSorting(true);
    _cone->StartImbalance();
    _customRole->WantEat();
}

void DressIceCreamStep::LiftCopy(IceCreamBall& ball, KivRaycastHit hit) {
    if (_dressingBall) return;
    const auto& config = Glacimo::Configuration()->BallConfig;
    _dressingOriginBall = ball;
    _dressingBall = config.BallPrefab->Instantiate(&*_newBallNode)->Get<IceCreamBall>();
    SceneObject& copy = _dressingBall->Object();
    copy.SetWorldPosition(ball.Object().WorldPosition());
    copy.SetWorldScale(ball.Object().WorldScale());
    _dressingBall->Mixture().CloneFromAnother(ball.Mixture());
    _dressingBall->OnItemDragEnd.Add(this, &DressIceCreamStep::DropBall);
    _dressingBall->SetInDressing(true);
    _dressingBall->SetAsNewBallToAttach();
    _dressingBall->DoScale(copy.scale * config.DressBallSizeFactor, config.DressBallSizeDuration);
    _dressingBall->Get<KivCommon::KivDrag2D>()->ForceStartDragging(hit);
    ball.ScrollByOffset({The<Random>().Between(-1, 1), The<Random>().Between(-1, 1)});     // the next one looks a little different
    ball.Hide();
}

void DressIceCreamStep::DropBall(House::DraggableBase&) {
    const auto ball = std::exchange(_dressingBall, nullptr);
    _dressingOriginBall->Appear();
    ball->OnItemDragEnd.Remove(this, &DressIceCreamStep::DropBall);
    ball->StopScaleTweener();
    ball->SetInDressing(false);
    ball->SetTouchable(false);
    _cone->AddBallToCone(*ball);
}

void DressIceCreamStep::CountChanged(int, int now) {
    const bool isEnough = now >= Glacimo::Configuration()->BallConfig.IceCreamMinBallCount;
    if (!isEnough) {
        _showFinishButtonTimer.Cancel();
        _finishButton->SetActive(false);
    } else if (!_showFinishButtonTimer.IsWaiting() && !_finishButton->IsActive())
        _showFinishButtonTimer = After(_showFinishButtonDelay, this, &DressIceCreamStep::ShowFinishButton, Clock::Real);
}

void DressIceCreamStep::OnBeforeStepFinish() {
    _finishButton->SetActive(false);
    _cone->OnBallCountChanged.Remove(this, &DressIceCreamStep::CountChanged);
    _cone->SetNeedUpdateSorting(false);
    _cone->EndImbalance();
    for (const auto& ball : _cone->Balls())
        if (!ball->CheckLinkToCone()) ball->Object().Destroy();         // it is still falling
    _cone->SetBallsGravityEnable(false);
    _customRole->OnAddonBall();
    IceCreamConeStep::OnBeforeStepFinish();
}

}

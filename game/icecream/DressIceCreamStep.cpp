#include "DressIceCreamStep.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "engine/physics/PhysicsWorld.h"

namespace KivoWorld::IceCream {

COMPONENT(DressIceCreamStep);

static constexpr float HINT_HEIGHT = 4, FAR_DOWN = 100, LANDING_TIME = 0.3f;
static constexpr std::size_t MOST_HITS = 64;

void DressIceCreamStep::OnStepReady() {
    for (std::size_t i = 0; i < _containers.size(); ++i) {
        const auto object = TakeSceneObjectAndAttach(ICECREAM_HOLD_BALL_ID_START + int(i), Object(), false);
        if (!object) continue;
        const auto ball = object->Get<IceCreamBall>();
        _containers[i]->AttachBall(*ball);
        ball->OnTouch.Add(this, &DressIceCreamStep::LiftCopy);
    }
    CreateRandomBall();
    _onInitBall();
    _cone->OnBallCountChanged.Add(this, &DressIceCreamStep::CountChanged);
    _cone->OnDestroyBall.Add(this, &DressIceCreamStep::ConeBallDestroyed);
    _cone->SetNeedUpdateSorting(true);
    _cone->StartImbalance();
    _customRole->PlayChangeStep(Handler<>(this, &DressIceCreamStep::RoleArrive));
    _customRole->WantEat();
    _customRole->Wish();
    _behindWatch->SetCamera(Camera::Main());
    _behindWatch->SetAnimator(_customRole->Get<StateMachine>());
    _behindWatch->Play();
    HintAtBall();
}

/// One that the customer likes, if there is one, and another one each time.
void DressIceCreamStep::HintAtBall() {
    std::vector<Ref<IceCreamBall>> balls;
    for (const auto& container : _containers)
        if (const auto ball = container->GetBall()) balls.push_back(ball);
    const auto others = std::ranges::stable_partition(balls, [this](const auto& ball) { return _customRole->Likes(*ball); });
    if (others.begin() != balls.begin()) balls.erase(others.begin(), others.end());
    if (balls.empty()) return;
    ShowHint(balls[std::size_t(_cone->GetBallCount()) % balls.size()]->Get<Collider>(), _cone->Object().WorldPosition() + Vec3(0, HINT_HEIGHT, 0));
}

void DressIceCreamStep::CreateRandomBall() {
    const auto config = Glacimo::Configuration();
    const auto ball = config->BallConfig.BallPrefab->Instantiate(&Object())->Get<IceCreamBall>();
    ball->Mixture().ApplyBaseLayerConfig(config->GetAny<IceCreamBaseLayerConfig>());
    ball->Mixture().ApplyPatternConfig(config->GetAny<IceCreamPatternConfig>());
    _randomBallContainer->AttachBall(*ball);
    ball->OnTouch.Add(this, &DressIceCreamStep::LiftRandomBall);
}

// In a hand

void DressIceCreamStep::LiftCopy(IceCreamBall& ball, KivRaycastHit hit) {
    if (_dressingBall) return;
    StartDragBall(ball.LiftCopy(*_newBallNode), hit);
    _dressingOriginBall = ball;
}

void DressIceCreamStep::LiftRandomBall(IceCreamBall& ball, KivRaycastHit hit) {
    if (_dressingBall) return;
    _randomBallContainer->PopBall();
    ball.OnTouch.Remove(this, &DressIceCreamStep::LiftRandomBall);
    ball.Object().SetParent(*_newBallNode, Keep::WorldPlace);
    StartDragBall(ball, hit);
}

void DressIceCreamStep::StartDragBall(IceCreamBall& ball, const KivRaycastHit& hit) {
    _dressingBall = ball;
    ball.OnItemDragEnd.Add(this, &DressIceCreamStep::DropBall);
    ball.OnDestroyAction.Add(this, &DressIceCreamStep::DressingBallDestroyed);
    ball.StartDressing(hit);
    _customRole->SetWatchTarget(ball.Object());
    ShowBallTasteTypesMessage(ball);
}

/// Over the cone or beside it: from here on it falls.
void DressIceCreamStep::DropBall(House::DraggableBase&) {
    const auto ball = std::exchange(_dressingBall, nullptr);
    if (IsFinished()) return ball->Object().Destroy();      // another finger went on
    ShowTasteTypeListMessage({}, "");
    _customRole->WatchNothing();
    Refill();
    ball->OnItemDragEnd.Remove(this, &DressIceCreamStep::DropBall);
    ball->OnDestroyAction.Remove(this, &DressIceCreamStep::DressingBallDestroyed);
    ball->StopScaleTweener();
    ball->SetInDressing(false);
    ball->SetTouchable(false);
    _cone->AddBallToCone(*ball);
    if (_customRole->IsPointInArea(Vec2(ball->Object().WorldPosition()))) _customRole->PlayDontWant();     // not yet
    _onDressBall();
}

/// Where the last one came from.
void DressIceCreamStep::Refill() {
    const auto origin = std::exchange(_dressingOriginBall, nullptr);
    if (origin) origin->Appear();
    else CreateRandomBall();
    for (const auto& container : _containers)
        if (origin && container->GetBall() == origin) container->OnAppearBall();
    if (!origin) _randomBallContainer->OnAppearBall();
}

void DressIceCreamStep::DressingBallDestroyed(IceCreamBall&) {
    if (IsFinished() || IsEnding()) return;
    _dressingBall = nullptr;
    Refill();
    _onLoseBall();
    _customRole->OnLoseBall();
}

// Enough?

void DressIceCreamStep::CountChanged(int before, int now) {
    if (now > before) (now > _minMuchBallCount ? _onAddMuchBall : _onAddFewBall)();
    if (now < Glacimo::Configuration()->BallConfig.IceCreamMinBallCount) {
        HideFinishButton();
        return HintAtBall();
    }
    if (_showFinishButtonTimer.IsWaiting() || _finishButton->IsActive()) return;
    HintAtArrow(*_finishButton);
    _showFinishButtonTimer = After(_showFinishButtonDelay, this, &DressIceCreamStep::ShowFinishButton, Clock::Real);
}

void DressIceCreamStep::HideFinishButton() {
    _showFinishButtonTimer.Cancel();
    _finishButton->SetActive(false);
}

/// There is a cone below it, however far.
bool DressIceCreamStep::IsBallUpOnCone(const IceCreamBall& ball) {
    std::array<RayHit, MOST_HITS> hits;
    const int count = The<PhysicsWorld>().Raycast(Vec2(ball.Object().WorldPosition()), {0, -1}, FAR_DOWN, hits);
    return std::ranges::any_of(std::span(hits).first(std::size_t(count)), [](const RayHit& hit) { return bool(hit.collider->Get<IceCreamBallCone>()); });
}

void DressIceCreamStep::WantFinishStep() {
    if (IsFinished()) return;
    HideFinishButton();
    bool isFalling = false;
    for (const auto& ball : _cone->Balls()) {
        if (ball->CheckLinkToCone()) continue;
        if (IsBallUpOnCone(*ball)) {
            isFalling = true;
            continue;
        }
        _cone->RemoveBallByDrop(*ball);
        ball->Object().SetParent(*_newBallNode, Keep::WorldPlace);
        ball->EnablePhysicCollider(false);
    }
    if (isFalling) After(LANDING_TIME, this, &DressIceCreamStep::WantFinishStep);
    else if (_cone->GetBallCount() >= Glacimo::Configuration()->BallConfig.IceCreamMinBallCount) FinishStep();
    else HintAtBall();
}

void DressIceCreamStep::OnBeforeStepFinish() {
    HideFinishButton();
    _behindWatch->Stop();
    _cone->OnBallCountChanged.Remove(this, &DressIceCreamStep::CountChanged);
    _cone->OnDestroyBall.Remove(this, &DressIceCreamStep::ConeBallDestroyed);
    _cone->SetNeedUpdateSorting(false);
    _cone->EndImbalance();
    _cone->SetBallsGravityEnable(false);
    _customRole->OnAddonBall();
    IceCreamConeStep::OnBeforeStepFinish();
}

}

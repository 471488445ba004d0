/*
 * Runs the step in which balls are carried from the dishes to the cone. A touched ball goes to the
 * hand, which reports back whether it was dropped or lost, and the dish it came from is then
 * filled again. The cone's ball count drives the reaction events, the hints and the finish button.
 * A wish to finish is checked against the physics first, and may be put off or turned down.
 */
#include "DressIceCreamStep.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "engine/physics/PhysicsWorld.h"

namespace KivoWorld::IceCream {

COMPONENT(DressIceCreamStep);

static constexpr float HINT_HEIGHT = 4, FAR_DOWN = 100, LANDING_TIME = 0.3f, REACTION_TIME = 0.4f;
static constexpr std::size_t MOST_HITS = 64;

void DressIceCreamStep::OnCreate() {
    _hand.OnDrop.Add(this, &DressIceCreamStep::BallDropped);
    _hand.OnLose.Add(this, &DressIceCreamStep::BallLost);
}

void DressIceCreamStep::OnStepReady() {
    _hand.SetCone(_cone);
    _hand.SetCustom(_customRole);
    // Dish i takes the object held under the start id plus i; if nothing is held there, it is
    // passed over and the rest still get theirs.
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
    // The liked balls move to the front; if there are some, the others are dropped from the
    // choice. The ball count then picks in turn: with 3 liked balls and 4 on the cone, 4 % 3 gives
    // index 1.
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
    if (_hand.IsFree()) _hand.LiftCopy(ball, *_newBallNode, hit);
}

void DressIceCreamStep::LiftRandomBall(IceCreamBall& ball, KivRaycastHit hit) {
    if (!_hand.IsFree()) return;
    // The surprise itself is carried, not a copy. It has to leave the dish and lose this handler,
    // or a later touch could lift it as if it still lay there.
    _randomBallContainer->PopBall();
    ball.OnTouch.Remove(this, &DressIceCreamStep::LiftRandomBall);
    ball.Object().SetParent(*_newBallNode, Keep::WorldPlace);
    _hand.StartDragBall(ball, hit);
}

void DressIceCreamStep::BallDropped(Ref<IceCreamBall> origin) {
    Refill(origin);
    _onDressBall();
}

void DressIceCreamStep::BallLost(Ref<IceCreamBall> origin) {
    Refill(origin);
    _onLoseBall();
    _customRole->OnLoseBall();
}

/// Where the last one came from: the surprise has no origin.
void DressIceCreamStep::Refill(Ref<IceCreamBall> origin) {
    if (!origin) {
        CreateRandomBall();
        return _randomBallContainer->OnAppearBall();
    }
    for (const auto& container : _containers)
        if (container->GetBall() == origin) container->OnAppearBall();
}

// Enough?

void DressIceCreamStep::CountChanged(int before, int now) {
    if (now < before) _reaction.Cancel();                   // it only brushed the cone on its way down
    // The event waits 0.4 seconds so that a ball which slides off can still cancel it. With the
    // default limit of 3, the fourth ball is the first to count as many.
    if (now > before) _reaction = After(REACTION_TIME, *this, [this, now] { (now > _minMuchBallCount ? _onAddMuchBall : _onAddFewBall)(); });
    if (now < Glacimo::Configuration()->BallConfig.IceCreamMinBallCount) {
        HideFinishButton();
        return HintAtBall();
    }
    // Further balls neither restart the delay nor repeat the arrow.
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
    // The hits are searched for a cone instead of taking the nearest one, because other balls may
    // lie between.
    std::array<RayHit, MOST_HITS> hits;
    const int count = The<PhysicsWorld>().Raycast(Vec2(ball.Object().WorldPosition()), {0, -1}, FAR_DOWN, hits);
    return std::ranges::any_of(std::span(hits).first(std::size_t(count)), [](const RayHit& hit) { return bool(hit.collider->Get<IceCreamBallCone>()); });
}

void DressIceCreamStep::WantFinishStep() {
    if (IsFinished()) return;
    HideFinishButton();
    bool isFalling = false;
    for (const auto& ball : _cone->Balls()) {
        // Linked balls stay. An unlinked one above the cone is given time to land; the others are
        // taken off, so they no longer count towards the minimum below.
        if (ball->CheckLinkToCone()) continue;
        if (IsBallUpOnCone(*ball)) {
            isFalling = true;
            continue;
        }
        _cone->RemoveBallByDrop(*ball);
        ball->Object().SetParent(*_newBallNode, Keep::WorldPlace);
        ball->EnablePhysicCollider(false);
    }
    // The whole check runs again after 0.3 seconds, as often as it takes. By then the step may
    // have finished, hence the test at the top.
    if (isFalling) After(LANDING_TIME, this, &DressIceCreamStep::WantFinishStep);
    else if (_cone->GetBallCount() >= Glacimo::Configuration()->BallConfig.IceCreamMinBallCount) FinishStep();
    else HintAtBall();
}

// Later steps go on using the cone, so what OnStepReady switched on or subscribed to there is
// taken back here. The button and reaction delays are cancelled too, or they would fire into a
// finished step.
void DressIceCreamStep::OnBeforeStepFinish() {
    HideFinishButton();
    _reaction.Cancel();
    _hand.Clear();                                          // another finger went on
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

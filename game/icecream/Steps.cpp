/*
 * Takes a customer through an ice cream from cone to present: scooping, stacking the balls on the
 * cone, decorating, eating and a reward. A step hands on its objects by holding them under fixed
 * ids before it finishes, and the next takes them by the same ids and lets them glide into its own
 * places. Within a step, events from the cone, the balls or the customer drive what follows, and a
 * short delay lets the child see the result before the step ends.
 */
#include "Steps.h"
#include "Glacimo.h"
#include "Rewards.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/playables/blocks/TweenerHelper.h"

namespace KivoWorld::IceCream {

COMPONENT(MakeIceCreamStep);
BASE(IceCreamConeStep);
COMPONENT(DressIceCreamStep);
COMPONENT(DecorationStep);
COMPONENT(EatingIceCreamStep);
COMPONENT(GlcRewardStep);

static constexpr float APPEAR_TIME = 0.35f, APPEAR_INTERVAL = 0.2f, TABLE_TIME = 0.7f, TABLE_DEPTH = 8, BALL_TIME = 0.45f, LOOK_TIME = 1.2f, PAY_TIME = 3, BOUNCE = 1.08f, BOUNCE_TIME = 0.5f;
static constexpr int BOUNCES = 100;

// The scale that the object has on entry is the one it grows to, so it must be set before this
// call. It is made 0 at once, which hides the object during the delay.
static void Grow(SceneObject& object, float delay) {
    const Vec3 size = object.scale;
    object.scale = Vec3(0);
    To<Vec3>(object, object.scale, size, APPEAR_TIME).Ease(Ease::OutBack).Delay(delay);
}

// Making

void MakeIceCreamStep::OnStepReady() {
    const auto config = Glacimo::Configuration();
    _customRole = config->CustomRolesInTurn().GetAny()->Instantiate(&*_customRoleParent)->Get<IceCreamRole>();
    SceneObject& guest = _customRole->Object();
    guest.position.y = -TABLE_DEPTH / 2;
    To<float>(guest, guest.position.y, 0, TABLE_TIME).Ease(Ease::OutBack);
    _customRole->WantEat();
    float delay = TABLE_TIME;
    // One cone at most for each place is asked for. They pop up one after the other once the guest
    // has risen: after 0.7, 0.9, 1.1 seconds and so on.
    const auto cones = config->Offer(IceCreamRewardType::Cone, int(_optionsConeParents.size()));
    for (std::size_t i = 0; i < cones.size(); ++i, delay += APPEAR_INTERVAL) Grow(*cones[i].ConePrefab->Instantiate(&*_optionsConeParents[i]), delay);
    _workTable->OnFinishBall.Add(this, &MakeIceCreamStep::ApplyNewBall);
    OnConesAppear();
}

void MakeIceCreamStep::ChooseCone(int place) {
    // The first choice counts; later taps change nothing, nor do taps before the guest is there.
    if (_chooseCone || !_customRole) return;
    _chooseCone = _optionsConeParents[std::size_t(place)]->GetBelow<IceCreamBallCone>()->Object();
    // Must leave its place before the loop below shrinks all of the places, or it would shrink
    // with them.
    _chooseCone->SetParent(*_coneParent, Keep::WorldPlace);
    // It may still be popping up, and that tween would fight with the one for its scale below.
    KillTweens(*_chooseCone);
    for (const auto& other : _optionsConeParents) To<Vec3>(*other, other->scale, Vec3(0), APPEAR_TIME).Ease(Ease::InBack);
    To<Vec3>(*_chooseCone, _chooseCone->position, Vec3(0), TABLE_TIME).Ease(Ease::InOutQuad);
    To<Vec3>(*_chooseCone, _chooseCone->scale, Vec3(1), TABLE_TIME);
    _workTableRoot->SetActive(true);
    // Waits until the other cones have shrunk away.
    To<float>(*_workTableRoot, _workTableRoot->position.y, 0, TABLE_TIME).Ease(Ease::OutBack).Delay(APPEAR_TIME);
    _customRole->Enjoy();
    OnChooseCone();
}

void MakeIceCreamStep::ApplyNewBall(IceCreamBall& ball) {
    // With all slots taken there is no place for the ball, and the index below would run past the
    // end.
    if (_balls.size() >= _completeSlots.size()) return ball.Object().Destroy();
    SceneObject& slot = *_completeSlots[_balls.size()];
    _balls.push_back(ball);
    ball.Object().SetParent(slot, Keep::WorldPlace);
    To<Vec3>(ball.Object(), ball.Object().position, Vec3(0), BALL_TIME).Ease(Ease::OutQuad).OnDone(this, &MakeIceCreamStep::BallArrived);
    To<Vec3>(ball.Object(), ball.Object().scale, Vec3(1), BALL_TIME);
    // Counts balls on their way as well, so no further one can be scooped while the last still
    // flies.
    _workTable->SetCanMakeBall(_balls.size() < _completeSlots.size());
}

void MakeIceCreamStep::BallArrived() {
    OnBallIsIn();
    // Counts arrivals, unlike _balls, which counts departures. With three slots the first two
    // arrivals make the guest ask for more, and the third ends the step after a last look.
    if (++_arrived < _completeSlots.size()) return _customRole->WantEat();
    _customRole->Enjoy();
    After(LOOK_TIME, this, &MakeIceCreamStep::FinishStep);
}

void MakeIceCreamStep::OnBeforeStepFinish() {
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_CONE_ID, *_chooseCone);
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_ROLE_ID, _customRole->Object());
    // The place in the list becomes the id, and DressIceCreamStep asks for the same ids slot by
    // slot.
    for (std::size_t i = 0; i < _balls.size(); ++i) Jobs::ItemCollector::Instance()->Enqueue(ICECREAM_HOLD_BALL_ID_START + int(i), _balls[i]->Object());
}

// With a cone

void IceCreamConeStep::OnStepPrepare() {
    // Both must have been held by the step before, as they are used at once without a check. The
    // steps that build on this one rely on _cone and _customRole in their OnStepReady.
    const auto cone = TakeSceneObjectAndAttach(ICECREAM_HOLD_CONE_ID, *_coneParent, true), guest = TakeSceneObjectAndAttach(ICECREAM_HOLD_ROLE_ID, *_customRoleParent, true);
    _cone = cone->Get<IceCreamBallCone>();
    _customRole = guest->Get<IceCreamRole>();
    for (const auto& object : {cone, guest}) {
        To<Vec3>(*object, object->position, Vec3(0), _convertTime).Ease(Ease::InOutQuad);
        To<Vec3>(*object, object->scale, Vec3(1), _convertTime);
    }
}

void DressIceCreamStep::OnStepReady() {
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const auto object = TakeSceneObjectAndAttach(ICECREAM_HOLD_BALL_ID_START + int(i), *_slots[i], false);
        // Fewer balls than slots may come. Those missing are not counted, so _ballCount is the
        // number that has to be on the cone in the end.
        if (!object) continue;
        ++_ballCount;
        // Place and scale are set before Grow, which takes the present scale as its goal.
        object->position = Vec3(0);
        object->scale = Vec3(1);
        object->Get<IceCreamBall>()->SetInMaking(false);
        object->Get<IceCreamBall>()->AddHint(_cone->Object());
        Grow(*object, float(i) * APPEAR_INTERVAL);
    }
    _customRole->WantEat();
    _cone->OnBallCountChanged.Add(this, &DressIceCreamStep::BallCountChanged);
}

void DressIceCreamStep::BallCountChanged(int count) {
    // Also covers a ball that is taken off again: with three balls, a count of 2 makes the guest
    // ask once more, and 3 starts the end.
    if (count < _ballCount) return _customRole->WantEat();
    _customRole->Enjoy();
    After(LOOK_TIME, this, &DressIceCreamStep::FinishStep);
}

void IceCreamConeStep::OnBeforeStepFinish() {
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_CONE_ID, _cone->Object());
    HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_ROLE_ID, _customRole->Object());
}

void DecorationStep::OnStepReady() {
    // The balls stay fixed on the cone while they are decorated; EatingIceCreamStep lets them be
    // dragged again.
    for (const auto& ball : _cone->Balls()) ball->EnableDraggable(false);
    _nextStepButton->SetActive(true);
    _customRole->WantEat();
}

void DecorationStep::OnBeforeStepFinish() {
    _nextStepButton->SetActive(false);
    _customRole->Enjoy();
    // Without this call the cone and the guest would not be held for the next step.
    IceCreamConeStep::OnBeforeStepFinish();
}

// Listens to each ball for feeding and to the guest for the end of a reaction, which is when
// CheckEnd looks whether anything is left.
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
    // The ball travels to the mouth by itself; BallInMouth is called through the handler given
    // here.
    ball.Get<IceCreamBall>()->AnimationToBeenEat(_customRole->GetMouthPosition(), {this, &EatingIceCreamStep::BallInMouth});
}

void EatingIceCreamStep::CheckEnd() {
    // Searches everything below this step and not just the cone's list, so the guest pays when no
    // ball remains anywhere in it.
    if (!Object().GetAllBelow<IceCreamBall>().empty()) return _customRole->WantEat();
    _customRole->PayCoin();
    OnPay();
    const bool isAllWon = Glacimo::Configuration()->GetAllLocked().empty();
    // With nothing left to win there is no present to give, so the game starts over instead of
    // going on to the next step.
    After(PAY_TIME, this, isAllWon ? &EatingIceCreamStep::FinishStepAndReStart : &EatingIceCreamStep::FinishStep);
}

// A present

void GlcRewardStep::OnStepReady() {
    const auto config = Glacimo::Configuration();
    const auto locked = config->GetAllLocked();
    // Comes before the random pick, which needs at least one entry.
    if (locked.empty()) return FinishStep();
    const auto reward = Core::Helpers::Extensions::ListExtensions::RandomEntry(locked);
    // Won and saved as soon as it is picked, so it isn't lost if the child leaves before opening
    // the present.
    GlcRewardSaveData::Instance().AddReward(reward);
    const VectorImage& image = config->EntriesOf(reward.RewardType)[std::size_t(reward.ConfigIndex)].Image;
    // A pattern is shown on a ball of the first flavour, which can't be dragged; any other reward
    // is shown as its picture.
    if (reward.RewardType == IceCreamRewardType::Pattern) {
        const auto ball = config->BallPrefab->Instantiate(&*_rewardItemParent)->Get<IceCreamBall>();
        ball->Apply(config->BaseLayerConfigs.front(), image);
        ball->EnableDraggable(false);
    } else _rewardItemParent->GetOrAdd<Sprite>()->art = image;
    Playables::TweenerHelper::BounceItem(*_present, BOUNCE, BOUNCES, BOUNCE_TIME);
}

void GlcRewardStep::OpenReward() {
    // A second tap would start the moves again and finish the step twice.
    if (std::exchange(_isOpen, true)) return;
    // Ends the bouncing that OnStepReady began.
    KillTweens(*_present);
    MoveTo(*_lid, _lidNode->WorldPosition(), APPEAR_TIME).Ease(Ease::OutQuad);
    TurnTo(*_lid, _lidNode->rotation, APPEAR_TIME);
    MoveTo(*_rewardItemParent, _rewardNode->WorldPosition(), TABLE_TIME).Ease(Ease::OutBack);
    OnOpenRewardEvent();
    After(PAY_TIME, this, &GlcRewardStep::FinishStep);
}

}

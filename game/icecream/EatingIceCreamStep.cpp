/*
 * Runs the feeding. The balls on the cone become draggable; one let go while the customer can eat
 * goes to the mouth from wherever it is, otherwise it returns to the physics. Destroyed balls
 * leave the list, and CheckEnd either hints at a remaining one or starts the ending. There a
 * reward is drawn, which decides about the coin, the timeline and whether the game goes on or
 * starts over. The photo page runs beside this and is closed with the step.
 */
#include "EatingIceCreamStep.h"
#include "Glacimo.h"
#include "Rewards.h"
#include "ScreenShotAndSave.h"
#include "engine/data/Describe.h"
#include "framework/core/log/KivLogger.h"
#include "game/core/helpers/ListExtensions.h"
#include "game/jobs/runner/ItemCollector.h"
#include "game/shell/startup/CameraPermissionHelper.h"

namespace KivoWorld::IceCream {

COMPONENT(EatingIceCreamStep);

void EatingIceCreamStep::OnStepReady() {
    if (!_customRole) return FinishStepAndReStart();        // the steps before have handed on nothing
    _balls = _cone->Balls();
    for (const auto& ball : _balls) {
        ball->SetIsDynamic(true);
        ball->SetCarriable(true);
        ball->SetTouchable(true);
        ball->OnItemDragStart.Add(this, &EatingIceCreamStep::HandleBallDragStart);
        ball->OnItemDragging.Add(this, &EatingIceCreamStep::HandleBallDragging);
        ball->OnItemDragEnd.Add(this, &EatingIceCreamStep::HandleBallDragEnd);
        ball->OnDestroyAction.Add(this, &EatingIceCreamStep::BallDestroyed);
    }
    auto& reaction = _customRole->Reaction();
    reaction.OnTriggerLayerReaction.Add(this, &EatingIceCreamStep::HandleLayerReaction);
    reaction.OnCanFeedStateChange.Add(this, &EatingIceCreamStep::CanFeedChanged);
    reaction.OnReactionEnd.Add(this, &EatingIceCreamStep::CheckEnd);
    // When this is done, the same check gives the first hint, or begins the ending if there are no
    // balls.
    _customRole->PlayChangeStep(Handler<>(this, &EatingIceCreamStep::CheckEnd));
    _customRole->SetTouchReceiverEnable(false);
    _screenShootButton->SetActive(true);
}

// Feeding

void EatingIceCreamStep::HandleBallDragStart(House::DraggableBase& item) {
    const auto ball = item.Get<IceCreamBall>();
    ball->SetIsDynamic(false);
    ShowBallTasteTypesMessage(ball);
    HandleBallDragging(item);
}

void EatingIceCreamStep::HandleBallDragging(House::DraggableBase& item) {
    // Runs for every drag event but acts only while nothing is watched. A drag begun too early is
    // still noticed as soon as the customer can eat.
    if (_customRole->GetWatchTarget() || !_customRole->IsCanFeed()) return;
    _customRole->WantEat();
    _customRole->SetWatchTarget(item.Object());
}

/// Wherever it was let go.
void EatingIceCreamStep::HandleBallDragEnd(House::DraggableBase& item) {
    const auto ball = item.Get<IceCreamBall>();
    _customRole->WatchNothing();
    // HandleBallDragStart made the ball non-dynamic, so this has to be undone if it is not eaten.
    if (!_customRole->IsCanFeed()) return ball->SetIsDynamic(true);
    // WatchNothing has just cleared the target, so this sets it again, and the customer watches
    // the ball on its way to the mouth.
    HandleBallDragging(item);
    ball->AnimationToBeenEat(_customRole->GetMouthPosition(), Glacimo::Configuration()->BallConfig.BallMoveToSlotSpeed, {this, &EatingIceCreamStep::BallInMouth});
}

void EatingIceCreamStep::BallInMouth(IceCreamBall& ball) {
    _customRole->WatchNothing();
    _customRole->EatBall(ball);
    ball.BeenEat();
}

void EatingIceCreamStep::CanFeedChanged(bool canFeed) {
    for (const auto& ball : _balls) ball->SetTouchable(canFeed);
}

void EatingIceCreamStep::HandleLayerReaction(IceCreamLayerType layer, IceCreamTasteType taste) {
    if (layer != IceCreamLayerType::Garnish) return;
    for (const auto& config : _garnishTasteReactions) {
        // A prefab that is already on show is skipped, so the same garnish twice does not make it
        // fade out and in again.
        if (config.TasteType != taste || (_garnishReactionItem && config.Prefab == _garnishReactionPrefab)) continue;
        if (_garnishReactionItem) _garnishReactionItem->Fadeout();
        _garnishReactionPrefab = config.Prefab;
        _garnishReactionItem = config.Prefab->Instantiate(&Object())->Get<GarnishReactionItem>();
        _garnishReactionItem->FadeIn();
    }
}

// The end

/// Also for the last one that fell off, or was swallowed in the middle of a reaction.
void EatingIceCreamStep::BallDestroyed(IceCreamBall& ball) {
    std::erase(_balls, Ref(ball));
    // During a reaction the check is left to OnReactionEnd. While the step ends or the world
    // quits, there must be no new hint or ending.
    if (!IsEnding() && !World::Get().isQuitting && _customRole && _customRole->IsCanFeed() && !_customRole->Reaction().IsTasting()) CheckEnd();
}

void EatingIceCreamStep::CheckEnd() {
    if (!_balls.empty()) return ShowHint(InReach(_balls)->Get<Collider>(), _customRole->GetMouthPosition());
    // The end of a reaction and the destruction of a ball can both lead here with the list empty;
    // only the first may draw a reward and start the timeline.
    if (std::exchange(_isInFinishProcess, true)) return;
    _cone->DestroyParticle();
    _hasReward = DrawReward();
    if (_hasReward) _customRole->PayCoin();
    const auto& ending = _hasReward ? _finishTimeline : _finishWithOutReward;
    // Without a timeline there is no stopped event to wait for.
    if (!ending) return End(nullptr);
    Get<Director>()->stopped.Add(this, &EatingIceCreamStep::End);
    Get<Director>()->Play(ending);
}

/// If the timeline has not ended the step before.
void EatingIceCreamStep::End(Ref<Timeline>) {
    if (_hasReward) FinishStep();
    else FinishStepAndReStart();
}

/// False when all is won. Else the prize waits for the next step.
bool EatingIceCreamStep::DrawReward() {
    const auto config = Glacimo::Configuration();
    const auto locked = config->GetAllLocked();
    if (locked.empty()) return false;
    const auto reward = Core::Helpers::Extensions::ListExtensions::RandomEntry(locked);
    GlcRewardSaveData::Instance().AddReward(reward);
    config->ResetAllUnlockedList();
    const auto entry = config->EntriesOf(reward.RewardType)[std::size_t(reward.ConfigIndex)];
    // An entry without a shown item is still a reward; there is just nothing to queue for the next
    // step.
    if (entry->ShownItem) Jobs::ItemCollector::Instance()->Enqueue(ICECREAM_HOLD_REWARD_ID, *entry->ShownItem->Instantiate(&Object()));
    return true;
}

void EatingIceCreamStep::OnBeforeStepFinish() {
    // Has to come before the button is hidden, as closing the page turns it on again.
    ClosePhotoPage();
    _screenShootButton->SetActive(false);
    ShowTasteTypeListMessage({}, "");
    if (_garnishReactionItem) _garnishReactionItem->Fadeout();
    // The customer pays only when there is a reward, so otherwise there is no coin to hand on.
    if (!_hasReward) return;
    if (const auto coin = _customRole->PopCoin()) HoldSceneObjectAndKeepPosition(ICECREAM_HOLD_COIN_ID, coin->Object());
}

// A photo

void EatingIceCreamStep::TakePhoto() {
    Core::Helpers::CameraPermissionHelper::CheckPermission({this, &EatingIceCreamStep::ShowPhotoPage}, {this, &EatingIceCreamStep::PhotoRefused});
}

void EatingIceCreamStep::PhotoRefused() { KivLogger::Log("Glc photo permission fail"); }

void EatingIceCreamStep::ShowPhotoPage() {
    if (IsFinished()) return;                               // the parents took their time
    _screenShootButton->SetActive(false);
    const auto page = _screenShootAndShare.Open(*Glacimo::Configuration()->ScreenShotPrefab, *_screenShootNode).Get<ScreenShotAndSave>();
    page->Initialize({this, &EatingIceCreamStep::ClosePhotoPage});
    page->ScreenShot();
}

void EatingIceCreamStep::ClosePhotoPage() {
    if (!_screenShootAndShare.IsOpen()) return;
    _screenShootAndShare.Close();
    _screenShootButton->SetActive(true);
}

}

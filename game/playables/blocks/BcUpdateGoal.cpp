/*
 * Ties an object to the level's goal and score. While enabled it raises the goal whenever the
 * controller sets goals up, and its handlers raise the score. Scoring ends the subscription until
 * the component is enabled again.
 */
#include "BcUpdateGoal.h"
#include "engine/data/Describe.h"
#include "game/playables/loop/LevelGoalTracker.h"
#include "game/playables/loop/MinigameController.h"

namespace KivoWorld::Playables {

COMPONENT(BcUpdateGoal);

void BcUpdateGoal::OnEnable() {
    // Without a controller at this moment nothing is subscribed, and it is not tried again before
    // the next enabling.
    if (const auto controller = MinigameController::Instance()) controller->OnSetupLevelGoalsAction.Add(this, &BcUpdateGoal::IncreaseGoal);
}

void BcUpdateGoal::Unregister() {
    if (const auto controller = MinigameController::Instance()) controller->OnSetupLevelGoalsAction.Remove(this, &BcUpdateGoal::IncreaseGoal);
}

void BcUpdateGoal::IncreaseGoal() {
    if (const auto tracker = LevelGoalTracker::Instance()) tracker->IncreaseGoal();
}

void BcUpdateGoal::OnReceiveTap() {
    Unregister();                                   // what is done counts for no later goal
    if (const auto tracker = LevelGoalTracker::Instance()) tracker->IncreaseScore();
}

void BcUpdateGoal::OnCollectItem() {
    OnReceiveTap();
    Object().Destroy();
}

void BcUpdateGoal::OnSlotReceiveObject(Ref<SceneObject> received) {
    if (received && received->name == Object().name) OnReceiveTap();
}

}

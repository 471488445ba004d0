/*
 * Keeps the level's score and goal and tells the mini-game when the one reaches the other. The
 * mini-game's reset event sets both to zero, so goals have to be added after it; its end event is
 * passed straight back to OnLevelEnds.
 */
#include "LevelGoalTracker.h"
#include "MinigameController.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(LevelGoalTracker);

void LevelGoalTracker::Initialize() {
    if (!BeginInitialize()) return;
    Present<LevelGoalTracker>::Is(*this);
    if (const auto game = MinigameController::Instance()) {
        game->OnResetLevelAction.Add(this, &LevelGoalTracker::DoResetLevel);
        game->OnEndLevelAction.Add(this, &LevelGoalTracker::OnEndLevelAction);
    }
}

void LevelGoalTracker::ClearListeners() {
    if (const auto game = MinigameController::Instance()) {
        game->OnResetLevelAction.Remove(this, &LevelGoalTracker::DoResetLevel);
        game->OnEndLevelAction.Remove(this, &LevelGoalTracker::OnEndLevelAction);
    }
    Present<LevelGoalTracker>::IsNot(*this);
}

void LevelGoalTracker::IncreaseScore() {
    // With a goal of 3, the scores 1 and 2 return here and 3 reports the goal.
    if (++_score < _goal) return;
    if (const auto game = MinigameController::Instance()) game->ReachedLevelGoal();
}

void LevelGoalTracker::DecreaseScore() { _score = _score - 1 >= _goal ? 0 : _score - 1; }

void LevelGoalTracker::OnEndLevelAction() { MinigameController::Instance()->OnLevelEnds(); }

}

#include "LevelGoalTracker.h"
#include "MinigameController.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(LevelGoalTracker);

void LevelGoalTracker::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    _instance = this;
    if (const auto controller = MinigameController::Instance()) controller->OnResetLevelAction.Add(this, &LevelGoalTracker::ResetCounts);
}

void LevelGoalTracker::IncreaseScore() {
    if (++_score < _goal) return;
    if (const auto controller = MinigameController::Instance()) controller->ReachedLevelGoal();
}

void LevelGoalTracker::DecreaseScore() { _score = _score - 1 >= _goal ? 0 : _score - 1; }

}

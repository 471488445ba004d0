#include "MinigameController.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(MinigameController);

void MinigameController::Initialize() {
    if (std::exchange(_isInitialized, true)) return;
    if (_instance) return Log::Error("Instance should be null when MinigameController is initialized", Object().Path());
    _instance = this;
}

void MinigameController::ReachedLevelGoal() { OnReachedGoalAction(); }

}

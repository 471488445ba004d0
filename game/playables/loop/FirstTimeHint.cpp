/*
 * Plays a hint by itself in the first level of a game that is new to the child. The level's start
 * sets a delay, after which Show gives up, tries again or displays the hint.
 */
#include "FirstTimeHint.h"
#include "HintSystem.h"
#include "LevelGoalTracker.h"
#include "MinigameController.h"
#include "common/input/KivInput.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::Playables {

COMPONENT(FirstTimeHint);

static constexpr double SOON = 0.5;                         // seconds

void FirstTimeHint::OnCreate() {
    _game = Get<MinigameController>();
    _game->OnStartLevelAction.Add(this, &FirstTimeHint::StartLevel);
}

void FirstTimeHint::StartLevel() {
    // One start is enough: later levels never come here.
    _game->OnStartLevelAction.Remove(this, &FirstTimeHint::StartLevel);
    const auto& progress = Data::Manager::DataManager::Instance().CachedGameData().GameProgression;
    if (!progress.HasPlayedGameBefore(_game->SaveId())) After(_delay, this, &FirstTimeHint::Show);
}

void FirstTimeHint::Show() {
    const auto hints = HintSystem::Instance();
    if (!hints || LevelGoalTracker::Instance()->Score() > 0 || !KivInput::Touches().empty()) return;
    // Each new try checks score and touches again, so a child that begins meanwhile gets no hint.
    if (!hints->CanHint()) return void(After(SOON, this, &FirstTimeHint::Show));       // the game still introduces itself
    hints->InstantlyDisplayHint();
    // Must follow the display, which books the hint against the points.
    _game->PlayerSkillPointsToAdd()->ResetBetweenLevel();       // it did not ask for help
}

}

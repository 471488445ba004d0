/*
 * Plays a level's action groups at three moments, its start, its goal and its end, each raised by
 * the mini-game as an event and answered with a routine. The groups come from the
 * PrefabComponentsCache on the same object, so nothing can be played before Initialize has fetched
 * it. The end routine also drives the game onward: it has the skill saved and then asks for the
 * next level.
 */
#include "LevelController.h"
#include "HintSystem.h"
#include "MinigameController.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokableGroup.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"

namespace KivoWorld::Playables {

COMPONENT(LevelController);

static constexpr float SHORT_INTRO = 0.1f, REST_AFTER_OUTRO = 0.5f;

void LevelController::Initialize() {
    if (!BeginInitialize()) return;
    // A second controller stops here with no listeners and no cache, so the earlier level must
    // have called ClearListeners first.
    if (Instance()) return Log::Error("Instance should be null when LevelController is initialized", Object().Path());
    Present<LevelController>::Is(*this);
    if (const auto game = MinigameController::Instance()) {
        game->OnStartLevelAction.Add(this, &LevelController::DoStartLevel);
        game->OnReachedGoalAction.Add(this, &LevelController::DoReachedLevelGoal);
        game->OnEndLevelAction.Add(this, &LevelController::DoEndLevel);
    }
    _prefabComponentCache = Get<KivoWorld::Playables::PrefabComponentsCache>();
    _prefabComponentCache->Initialize();
}

void LevelController::ClearListeners() {
    if (const auto game = MinigameController::Instance()) {
        game->OnStartLevelAction.Remove(this, &LevelController::DoStartLevel);
        game->OnReachedGoalAction.Remove(this, &LevelController::DoReachedLevelGoal);
        game->OnEndLevelAction.Remove(this, &LevelController::DoEndLevel);
    }
    if (_prefabComponentCache) _prefabComponentCache->ClearListeners();
    Present<LevelController>::IsNot(*this);
}

Routine LevelController::Intro(Groups groups) {
    for (const auto& group : groups) {
        if (!group || !group->IsAwake()) continue;
        group->InvokeAction();
        // The action may have destroyed its own group, so the group is tested again before its
        // delay is read.
        if (const float wait = group ? group->DelayTimeToInvokeNext() : 0; wait > 0) AWAIT(Seconds(wait));
    }
}

void LevelController::GameStart(const std::vector<Ref<Invokable>>& actions) {
    for (const auto& action : actions)
        if (action && action->IsAwake()) action->InvokeAction();
}

Routine LevelController::StartLevel() {
    AWAIT(Intro(_prefabComponentCache->IntroIn));
    GameStart(_prefabComponentCache->OnGameStart);
    if (const auto hints = Object().GetBelow<HintSystem>()) hints->InvokeAction();
}

Routine LevelController::ReachedLevelGoal() {
    AWAIT(Intro(_prefabComponentCache->OnLevelGoalReached));
    if (_delayBetweenGroupsOnLevelGoalReached > 0) AWAIT(Seconds(_delayBetweenGroupsOnLevelGoalReached));
}

Routine LevelController::EndLevel() {
    Presentation::SoundManagerFeedBack::PlayFeedBackGreat();
    AWAIT(Intro(_prefabComponentCache->IntroOut));
    // A value of 0 waits 0.5 seconds and 0.1 waits 0.6.
    if (_delayAfterIntroOut <= SHORT_INTRO) AWAIT(Seconds(_delayAfterIntroOut + REST_AFTER_OUTRO));
    const auto game = MinigameController::Instance();
    if (!game) co_return;
    // The skill goes first: it reloads the difficulty settings from which the next call draws the
    // new level.
    game->SaveSkillLevelAndUpdateDifficulty();
    game->ClearCurrentAndShowNextStep();
}

}

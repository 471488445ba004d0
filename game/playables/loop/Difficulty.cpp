/*
 * Turns saved skill points into a difficulty, and gathers what the answers in a level change about
 * them. Load must come first: it makes the tracker the present one and gives it the values of the
 * difficulty. After that, triggers find it through Instance and report to it, and
 * ClampSkillByBounds gives the bounded result.
 */
#include "Difficulty.h"
#include "LevelGenerator.h"
#include "engine/core/Random.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"
#include "game/presentation/sound/SoundManagerFeedBack.h"
#include "game/shell/data/DataManager.h"

namespace KivoWorld::Playables {

using Presentation::SoundManagerFeedBack;

ASSET(DifficultyPool);
COMPONENT(PlayerSkillPointsToAdd);
COMPONENT(OnPlayerActionTrigger);

std::vector<Ref<LevelGenerator>> DifficultySettings::GetLevelGenerators() const { return _levelGeneratorPool->LevelGenerators(); }
Ref<LevelGenerator> DifficultySettings::GetRandomLevelGenerator() const { return _levelGeneratorPool->GetRandomLevelGenerator(); }

const DifficultySettings& DifficultyPool::GetDifficultySettings(int level) const {
    // Without this check the upper bound below would be -1, under the lower one, which clamp
    // doesn't allow.
    if (_difficultySettings.empty()) throw std::runtime_error("'" + Path() + "' has no difficulty");
    return _difficultySettings[std::size_t(std::clamp(level, 0, DifficultyCount() - 1))];
}

int DifficultyUtils::GetDifficultyLevel(const std::string& saveKey, const DifficultyPool& pool) {
    // With three difficulties, 15 points give level 1, and 25 or more give level 2, the last.
    return GetDifficultyLevel(GetSkillPointsForMinigame(saveKey), pool.DifficultyCount() - 1);
}

int DifficultyUtils::GetSkillPointsForMinigame(const std::string& saveKey) {
    return Data::Manager::DataManager::Instance().CachedGameData().GameProgression.GameSkillMap[saveKey];
}

void PlayerSkillPointsToAdd::Load(const DifficultySettings& settings) {
    // Only Load registers it, so one that was disabled needs another Load before Instance finds it
    // again.
    Present<PlayerSkillPointsToAdd>::Is(*this);
    _skillChange = 0;
    _currentDifficultySettings = settings;
}

void PlayerSkillPointsToAdd::OnCorrectAction() {
    SoundManagerFeedBack::PlayFeedbackPositive();
    // Counted before the actions run, so they already meet the new sum.
    _skillChange += _currentDifficultySettings.AddWhenCorrect();
    InvokeExtensions::InvokeArray(_onCorrectAction);
}

void PlayerSkillPointsToAdd::OnWrongAction() {
    SoundManagerFeedBack::PlayFeedbackNegative();
    _skillChange -= _currentDifficultySettings.RemoveWhenWrong();
    InvokeExtensions::InvokeArray(_onWrongAction);
}

int PlayerSkillPointsToAdd::ClampSkillByBounds() {
    // With 5 to add and 3 to remove at most, 8 becomes 5 and -6 becomes -3. The inner max keeps
    // the upper bound from falling below the lower one. The result is stored, so later answers
    // count on from it.
    return _skillChange = std::clamp(_skillChange, -_currentDifficultySettings.MaxToRemove(), std::max(_currentDifficultySettings.MaxToAdd(), -_currentDifficultySettings.MaxToRemove()));
}

void PlayerSkillPointsToAdd::OnDisable() { Present<PlayerSkillPointsToAdd>::IsNot(*this); }

void OnPlayerActionTrigger::TriggerAction() {
    // Used without a check: a tracker must be loaded by then.
    const auto tracker = PlayerSkillPointsToAdd::Instance();
    if (_actionType == State::Correct) tracker->OnCorrectAction();
    else tracker->OnWrongAction();
}

}

/*
 * Keeps the progress of the adventure in the cached save data, and the choice of the next game in
 * memory for this run. `GetRandomMinigame` fills the pool when first needed and holds on to its
 * draw. `SetCurrentStep` drops that draw, so progress and a fresh game go together. The setters
 * save at once.
 */
#include "AdventureDatabase.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::Playables {

using Data::MinigameType, Data::Manager::DataManager;
using House::Database::Resource;

static Data::AdventureData& Saved() { return DataManager::Instance().CachedGameData().AdventureLockData; }

void AdventureDatabase::Initilized() {
    auto& pool = The<AdventureDatabase>()._randomMinigame;
    // A filled pool marks the work as done, so later calls cost nothing and the pool keeps its
    // state between draws.
    if (pool) return;
    std::vector<MinigameType> games;
    for (const MinigameType type : Catalogue::World::CategoriesMinigameTypes())
        if (Data::MinigameTypeConstants::IsAMinigame(type) && type != MinigameType::GameTapBeats &&
            Resource::UnlockableDatabase()->CanBePlayed(type)) games.push_back(type);
    pool.emplace(std::move(games));
    Saved().CurrentStep = std::clamp(Saved().CurrentStep, 0, Data::AdventureData::MAX_STEP);       // beyond it the adventure would rest for ever
}

int AdventureDatabase::CurrentStep() { return Saved().CurrentStep; }

// Setting even the same step again drops the drawn game. A player who leaves a game without a new
// step therefore meets that game again, as long as the run lasts.
void AdventureDatabase::SetCurrentStep(int step) {
    The<AdventureDatabase>()._lastAbortMinigameType = MinigameType::Unassigned;
    Saved().CurrentStep = step;
    DataManager::Instance().SaveData();
}

// `AbortCount` reads the run's copy, which begins at 0, so the first abort of a run stores 1
// whatever was saved before.
void AdventureDatabase::SetAbortCount(int count) {
    Saved().AbortCount = The<AdventureDatabase>()._abortCount = count;
    DataManager::Instance().SaveData();
}

bool AdventureDatabase::FirstClickButton() { return Saved().FirstClickButton; }

void AdventureDatabase::SetFirstClickButton(bool clicked) {
    Saved().FirstClickButton = clicked;
    DataManager::Instance().SaveData();
}

bool AdventureDatabase::FinishOnceAdventure() { return !Saved().RewardDays.empty(); }

bool AdventureDatabase::IsLockAdventure() {
    return Saved().IsLock({START_ADVENTURE_YEAR, START_ADVENTURE_MONTH, START_ADVENTURE_DAY}, {END_ADVENTURE_YEAR, END_ADVENTURE_MONTH, END_ADVENTURE_DAY});
}

DateTime AdventureDatabase::NextUnlockTime() { return Saved().NextUnlockTime; }

bool AdventureDatabase::IsFinishAdventure() { return Saved().FinishAdventure(); }

MinigameType AdventureDatabase::GetRandomMinigame() {
    Initilized();
    AdventureDatabase& now = The<AdventureDatabase>();
    if (now._lastAbortMinigameType == MinigameType::Unassigned) now._lastAbortMinigameType = now._randomMinigame->GetAny();
    return now._lastAbortMinigameType;
}

void AdventureDatabase::AdventureReward() {
    using House::RewardSystem, Data::GameRewardType;
    SetCurrentStep(0);
    // Forgets the previous box, so that what is read below can only come from this draw.
    RewardSystem::lastRewardBox() = nullptr;
    // The order matters: the box is looked at only if one was generated. Furniture is claimed as
    // `ActorReward`, anything else as `Unlockable`.
    const bool isFurniture = RewardSystem::GenerateRewardBox(Data::GameRewardPointType::DevNormalAdventure) &&
        Resource::RewardDatabase()->FindByID(RewardSystem::lastRewardBox()->ContentID).Type == Data::RewardType::Furniture;
    RewardSystem::ClaimLastRewardBox(isFurniture ? GameRewardType::ActorReward : GameRewardType::Unlockable);
}

}

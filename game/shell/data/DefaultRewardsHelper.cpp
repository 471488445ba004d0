/*
 * Brings the save up to date with what the characters and the catalogue grant for free. Each actor
 * in the database gets a record, or the furniture its existing one lacks; then the free content is
 * opened and a save is asked for. A shared flag limits this to one pass in a run.
 */
#include "DefaultRewardsHelper.h"
#include "DataManager.h"
#include "game/shell/databases/ActorDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::House {

using Data::RewardDatas, Data::RewardType;
using Database::Resource;

struct HasSetDefaults { bool value = false; };

bool DefaultRewardsHelper::HasSet() { return The<HasSetDefaults>().value; }

/// "None" first, and that is worn.
static void Begin(RewardDatas& rewards, RewardType kind, const std::vector<int>& ids) {
    std::vector<int>& owned = rewards.RewardIDs[kind];
    owned = {RewardDatas::NULL_REWARD_ID};
    owned.insert(owned.end(), ids.begin(), ids.end());
    rewards.CurrentEquippedIndex[kind] = 0;
}

void DefaultRewardsHelper::TrySetupDefaultRewards() {
    if (std::exchange(The<HasSetDefaults>().value, true)) return;
    auto& save = Data::Manager::DataManager::Instance().CachedGameData();
    for (const Database::Base::Actor& actor : *Resource::ActorDatabase()) {
        const auto* defaults = Resource::RewardDatabase()->GetActorRewards(actor.Name);
        // Without an entry in the reward database, own refers to the empty none, so a new record
        // still gets its lists, each with just NULL_REWARD_ID.
        const Database::Base::ActorReward none, &own = defaults ? *defaults : none;
        const auto found = std::ranges::find(save.Rewards, actor.Name, &RewardDatas::ActorName);
        if (found == save.Rewards.end()) {
            RewardDatas& rewards = save.Rewards.emplace_back();
            rewards.ActorName = actor.Name;
            Begin(rewards, RewardType::Hat, own.UnlockedHatIDs());
            Begin(rewards, RewardType::Clothes, own.UnlockedClothesIDs());
            Begin(rewards, RewardType::Furniture, own.UnlockedFurnitureIDs());
        } else if (!found->RewardIDs.contains(RewardType::Furniture)) {
            // Hats and clothes of a stored record stay as they are; only the missing list is
            // begun.
            Begin(*found, RewardType::Furniture, own.UnlockedFurnitureIDs());
        } else {
            std::vector<int>& owned = found->RewardIDs[RewardType::Furniture];
            // Missing ids go to the end, so the position in CurrentEquippedIndex stays right:
            // {none, 4} with defaults 4 and 7 becomes {none, 4, 7}.
            for (const int id : own.UnlockedFurnitureIDs())
                if (std::ranges::find(owned, id) == owned.end()) owned.push_back(id);
        }
    }
    save.UnlockablesData.Add(Resource::UnlockableDatabase()->GetAllUnlockedOfType());
    Data::Manager::DataManager::Instance().SaveData();
}

}

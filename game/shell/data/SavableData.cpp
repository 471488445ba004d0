/*
 * Turns a won reward box into saved progress: the box's type chooses the database, and its content
 * id finds there what goes to the unlockables or to one character's rewards. Code that reads the
 * characters' rewards tries to set up the default rewards first.
 */
#include "SavableData.h"
#include "DefaultRewardsHelper.h"
#include "framework/core/log/KivLogger.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::Data::SavableDatas {

using House::Database::Resource;

std::vector<int> SavableData::GetUnlockedActorRewardIDs() const {
    House::DefaultRewardsHelper::TrySetupDefaultRewards();
    std::vector<int> all;
    for (const RewardDatas& actor : Rewards)
        for (const auto& [kind, ids] : actor.RewardIDs) all.insert(all.end(), ids.begin(), ids.end());
    return all;
}

void SavableData::Reward(const House::Database::Base::GameRewardEntry& reward) {
    if (reward.Type == GameRewardType::Unlockable) {
        if (const auto* found = Resource::UnlockableDatabase()->FindByID(reward.ContentID)) return AddUnlockable(found->ContentType);
    } else if (reward.Type == GameRewardType::ActorReward) {
        const auto found = Resource::RewardDatabase()->FindByID(reward.ContentID);
        // An Unassigned type counts as no record, so control falls through to the log line, as it
        // does for an unknown box type.
        if (found.Type != RewardType::Unassigned) return AddActorReward(found.ActorID, found.Type, reward.ContentID);
    }
    KivLogger::LogError("SavableData", "Cannot Reward player");
}

RewardDatas& SavableData::GetRewardDatas(int actorID) {
    House::DefaultRewardsHelper::TrySetupDefaultRewards();
    // A negative id turns into a huge index in the cast, so at() throws for it too.
    return Rewards.at(std::size_t(actorID));
}

}

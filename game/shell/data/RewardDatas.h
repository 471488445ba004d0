#pragma once
#include "RewardTypes.h"
#include "engine/data/Dictionary.h"
#include <boost/describe/class.hpp>
#include <functional>
#include <string>

namespace KivoWorld::Data {

/// What one character has won and wears. Each kind is a ring: the closet shows the reward that comes next, and putting that on brings
/// the one behind it. One place of the ring is no reward at all.
class RewardDatas {
public:
    static constexpr int NULL_REWARD_ID = std::numeric_limits<int>::min();

    std::string ActorName;
    Dictionary<RewardType, std::vector<int>> RewardIDs;
    Dictionary<RewardType, int> CurrentEquippedIndex;           ///< no key: nothing is worn

    /// Where the closet shows it next. What is worn stays on.
    void Add(RewardType rewardType, int ID);
    bool Contains(RewardType rewardType, int ID) { return IndexOf(rewardType, ID) >= 0; }
    int GetRewardIDAtIndex(RewardType rewardType, int index) { return Owned(rewardType).at(std::size_t(index)); }
    /// -1 if nothing is worn, and NULL_REWARD_ID.
    int GetEquippedIndex(RewardType rewardType);
    int GetEquipped(RewardType rewardType);
    /// The same if there is nothing to change to.
    int GetDisplayingIndex(RewardType rewardType);
    int GetDisplaying(RewardType rewardType);
    void EquipDisplaying(RewardType rewardType);
    /// False if the character does not own it.
    bool SetDisplayedReward(RewardType rewardType, int rewardID);
    void ForEachEquipped(const std::function<void(RewardType rewardType, int rewardID)>& action);

private:
    std::vector<int>& Owned(RewardType rewardType) { return RewardIDs[rewardType]; }
    int IndexOf(RewardType rewardType, int ID);

    Dictionary<RewardType, int> DisplayIndex;

    BOOST_DESCRIBE_CLASS(RewardDatas, (), (ActorName, RewardIDs, CurrentEquippedIndex), (), ())
};

}

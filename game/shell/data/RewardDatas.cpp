/*
 * Walks each kind's ring of rewards by two positions in its list: what is worn and what the closet
 * shows next. GetDisplayingIndex works out the second from the first and remembers it; Add and
 * EquipDisplaying keep the two in step. Owned makes an empty list for a kind it does not know, so
 * even a query can add a key.
 */
#include "RewardDatas.h"

namespace KivoWorld::Data {

int RewardDatas::IndexOf(RewardType rewardType, int ID) {
    const std::vector<int>& owned = Owned(rewardType);
    const auto found = std::ranges::find(owned, ID);
    return found == owned.end() ? -1 : int(found - owned.begin());
}

void RewardDatas::Add(RewardType rewardType, int ID) {
    const int at = GetDisplayingIndex(rewardType);
    std::vector<int>& owned = Owned(rewardType);
    if (at < 0) return owned.push_back(ID);
    owned.insert(owned.begin() + at, ID);
    // The insertion shifts what lies at or behind it. With {none, 4} and 4 worn, place 0 is shown;
    // adding 9 gives {9, none, 4}, so the worn index goes from 1 to 2.
    if (GetEquippedIndex(rewardType) >= at) ++CurrentEquippedIndex[rewardType];
}

int RewardDatas::GetEquippedIndex(RewardType rewardType) {
    const auto equipped = CurrentEquippedIndex.find(rewardType);
    // A stored index outside the list counts as nothing worn, which keeps at() in GetEquipped from
    // throwing.
    const bool isThere = equipped != CurrentEquippedIndex.end() && equipped->second >= 0 && equipped->second < int(Owned(rewardType).size());
    return isThere ? equipped->second : -1;
}

int RewardDatas::GetEquipped(RewardType rewardType) {
    const int index = GetEquippedIndex(rewardType);
    return index < 0 ? NULL_REWARD_ID : GetRewardIDAtIndex(rewardType, index);
}

int RewardDatas::GetDisplayingIndex(RewardType rewardType) {
    if (const auto known = DisplayIndex.find(rewardType); known != DisplayIndex.end()) return known->second;
    const int count = int(Owned(rewardType).size()), equipped = GetEquippedIndex(rewardType);
    if (equipped < 0) return count ? 0 : -1;
    // The last place leads to 0. A lone reward that is worn leads to itself, which gives -1.
    const int next = (equipped + 1) % count;
    return next == equipped ? -1 : DisplayIndex[rewardType] = next;
}

int RewardDatas::GetDisplaying(RewardType rewardType) {
    const int index = GetDisplayingIndex(rewardType);
    return index < 0 ? NULL_REWARD_ID : GetRewardIDAtIndex(rewardType, index);
}

void RewardDatas::EquipDisplaying(RewardType rewardType) {
    const int index = GetDisplayingIndex(rewardType);
    if (index < 0) {
        CurrentEquippedIndex.erase(rewardType);
        return;
    }
    CurrentEquippedIndex[rewardType] = index;
    DisplayIndex[rewardType] = (index + 1) % int(Owned(rewardType).size());
}

bool RewardDatas::SetDisplayedReward(RewardType rewardType, int rewardID) {
    const int index = IndexOf(rewardType, rewardID);
    if (index >= 0 && index != GetEquippedIndex(rewardType)) DisplayIndex[rewardType] = index;
    return index >= 0;
}

void RewardDatas::ForEachEquipped(const std::function<void(RewardType, int)>& action) {
    const auto equipped = CurrentEquippedIndex;                 // the action may change clothes
    // Reads what is worn at that moment, so a kind that an earlier action took off arrives as
    // NULL_REWARD_ID.
    for (const auto& [rewardType, index] : equipped) action(rewardType, GetEquipped(rewardType));
}

}

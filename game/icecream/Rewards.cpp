/*
 * Keeps two lists of rewards, all that were won and those not yet offered, and stores each in the
 * settings as text. A reward enters both lists together, but popping it takes it from the new ones
 * alone, so it stays unlocked. Each change writes both lists whole, which is why they must be
 * loaded before anything is added.
 */
#include "Rewards.h"
#include "Glacimo.h"
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include <charconv>
#include <sstream>

namespace KivoWorld::IceCream {

static constexpr char ICECREAM_REWARD_SAVE_KEY[] = "IceCreamRewards", ICECREAM_NEWREWARD_SAVE_KEY[] = "IceCreamNewReward", SPLIT = '|';

// Takes two whole numbers with a comma between and nothing after them. "0,2" gives type 0 and
// index 2; "0", "0," and "0,2x" give nothing.
std::optional<IceCreamReward> IceCreamReward::FromString(const std::string& text) {
    int type = 0, index = 0;
    const char* const end = text.data() + text.size();
    const auto first = std::from_chars(text.data(), end, type);
    if (first.ec != std::errc{} || first.ptr == end || *first.ptr != ',') return {};
    const auto second = std::from_chars(first.ptr + 1, end, index);
    if (second.ec != std::errc{} || second.ptr != end) return {};
    return IceCreamReward{IceCreamRewardType(type), index};
}

static std::vector<IceCreamReward> Load(const char* key) {
    std::vector<IceCreamReward> all;
    std::istringstream saved(The<Settings>().Text(key, ""));
    // Save puts a separator after every reward, and getline yields no empty piece for the last
    // one: "0,2|1,0|" gives two. Pieces that can't be read are left out.
    for (std::string piece; std::getline(saved, piece, SPLIT);)
        if (const auto reward = IceCreamReward::FromString(piece)) all.push_back(*reward);
    return all;
}

static void Save(const char* key, const std::vector<IceCreamReward>& all) {
    std::string text;
    for (const auto& reward : all) text += reward.ToString() + SPLIT;
    The<Settings>().Set(key, text);
}

void GlcRewardSaveData::Initialize() {
    _rewards = Load(ICECREAM_REWARD_SAVE_KEY);
    _newRewards = Load(ICECREAM_NEWREWARD_SAVE_KEY);
}

void GlcRewardSaveData::SaveData() const {
    Save(ICECREAM_REWARD_SAVE_KEY, _rewards);
    Save(ICECREAM_NEWREWARD_SAVE_KEY, _newRewards);
    The<Settings>().Save();
}

void GlcRewardSaveData::AddRewardList(const std::vector<IceCreamReward>& rewards) {
    for (const auto& reward : rewards) {
        // Looks at the list that grows in this loop, so a reward that is twice in the argument is
        // added once too.
        if (IsRewardUnlocked(reward.RewardType, reward.ConfigIndex)) continue;
        _rewards.push_back(reward);
        _newRewards.push_back(reward);
    }
    SaveData();
}

std::optional<IceCreamReward> GlcRewardSaveData::PopNewRewardDataByData(IceCreamRewardType type) {
    const auto found = std::ranges::find(_newRewards, type, &IceCreamReward::RewardType);
    if (found == _newRewards.end()) return {};
    // Copied first, because erase makes the iterator invalid.
    const IceCreamReward reward = *found;
    _newRewards.erase(found);
    SaveData();
    return reward;
}

}

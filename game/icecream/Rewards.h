#pragma once
#include "IceCreamBall.h"
#include "game/core/base/Singleton.h"

namespace KivoWorld::IceCream {

/// Something that was won, by its place in the configuration's list of its kind. Saved as "0,2".
struct IceCreamReward {
    IceCreamRewardType RewardType{};
    int ConfigIndex = 0;
    bool operator==(const IceCreamReward&) const = default;
    std::string ToString() const { return std::to_string(int(RewardType)) + "," + std::to_string(ConfigIndex); }
    static std::optional<IceCreamReward> FromString(const std::string& text);
};

/// What a child has won at the ice-cream stand, and what of it has not been offered yet.
class GlcRewardSaveData : public Core::Base::Singleton<GlcRewardSaveData> {
public:
    bool IsRewardUnlocked(IceCreamRewardType type, int index) const { return std::ranges::find(_rewards, IceCreamReward{type, index}) != _rewards.end(); }
    /// Each once.
    void AddReward(const IceCreamReward& reward) { AddRewardList({reward}); }
    void AddRewardList(const std::vector<IceCreamReward>& rewards);
    /// The first new one of a kind is new no more.
    std::optional<IceCreamReward> PopNewRewardDataByData(IceCreamRewardType type);

protected:
    friend Singleton<GlcRewardSaveData>;
    void Initialize() override;
    void Unintialize() override { SaveData(); }

private:
    void SaveData() const;

    std::vector<IceCreamReward> _rewards, _newRewards;
};

}

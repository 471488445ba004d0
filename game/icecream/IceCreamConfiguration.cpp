#include "Rewards.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::IceCream {

ASSET(IceCreamConfiguration);

KivCommon::RandomListInTurn<Ref<SceneObject>>& IceCreamConfiguration::CustomRolesInTurn() {
    if (!_customRolesInTurn) _customRolesInTurn.emplace(CustomRoles);
    return *_customRolesInTurn;
}

const std::vector<IceCreamEntryConfig>& IceCreamConfiguration::EntriesOf(IceCreamRewardType type) const {
    return type == IceCreamRewardType::Cone ? ConeConfigs : type == IceCreamRewardType::Pattern ? PatternConfigs : AddonConfigs;
}

bool IceCreamConfiguration::IsUnlocked(IceCreamRewardType type, int index) const {
    return !EntriesOf(type)[std::size_t(index)].IsNeedUnlock || GlcRewardSaveData::Instance().IsRewardUnlocked(type, index);
}

std::vector<IceCreamEntryConfig> IceCreamConfiguration::Offer(IceCreamRewardType type, int count) const {
    const auto& all = EntriesOf(type);
    std::vector<IceCreamEntryConfig> offer, others;
    const auto fresh = GlcRewardSaveData::Instance().PopNewRewardDataByData(type);
    for (int i = 0; i < int(all.size()); ++i)
        if (fresh && fresh->ConfigIndex == i) offer.push_back(all[std::size_t(i)]);
        else if (IsUnlocked(type, i)) others.push_back(all[std::size_t(i)]);
    for (const auto& other : Core::Helpers::Extensions::ListExtensions::RandomEntries(others, std::min(count - int(offer.size()), int(others.size())))) offer.push_back(other);
    return offer;
}

std::vector<IceCreamReward> IceCreamConfiguration::GetAllLocked() const {
    std::vector<IceCreamReward> locked;
    for (const auto type : {IceCreamRewardType::Cone, IceCreamRewardType::Pattern, IceCreamRewardType::Addon})
        for (int i = 0; i < int(EntriesOf(type).size()); ++i)
            if (!IsUnlocked(type, i)) locked.push_back({type, i});
    return locked;
}

}

/*
 * Answers which cones, flavours, patterns, garnishes and addons can be had now, by laying out the
 * separately typed config lists as plain pointers and asking the saved rewards about those that
 * must be won. The unlocked ones of a kind are gathered at the first request and kept in _inTurn
 * until ResetAllUnlockedList clears it. The pointers lead into the config vectors themselves, so
 * those must not grow while any are held.
 */
#include "Rewards.h"
#include "engine/data/Describe.h"

namespace KivoWorld::IceCream {

ASSET(IceCreamConfiguration);

static constexpr IceCreamRewardType KINDS[] = {IceCreamRewardType::Ingredient, IceCreamRewardType::Pattern, IceCreamRewardType::Cone, IceCreamRewardType::Garnish, IceCreamRewardType::Addon};

std::vector<IceCreamConfiguration::Entry> IceCreamConfiguration::EntriesOf(IceCreamRewardType type) const {
    std::vector<Entry> all;
    // Takes the address of each element, not a copy, and keeps the order, so a place in the result
    // is the index that rewards are known by.
    const auto add = [&](const auto& configs) { for (const auto& config : configs) all.push_back(&config); };
    switch (type) {
        case IceCreamRewardType::Cone: add(ConeConfigs); break;
        case IceCreamRewardType::Ingredient: add(BaseLayerConfigs); break;
        case IceCreamRewardType::Pattern: add(PatternConfigs); break;
        case IceCreamRewardType::Garnish: add(GarnishConfigs); break;
        case IceCreamRewardType::Addon: add(AddonConfigs); break;
    }
    return all;
}

// The index is not checked here, so callers must pass one that exists. The save is asked only
// about entries that need unlocking.
bool IceCreamConfiguration::IsUnlocked(IceCreamRewardType type, int index) const {
    return !EntriesOf(type)[std::size_t(index)]->IsNeedUnlock || GlcRewardSaveData::Instance().IsRewardUnlocked(type, index);
}

std::vector<IceCreamReward> IceCreamConfiguration::GetAllLocked() const {
    std::vector<IceCreamReward> locked;
    for (const auto type : KINDS)
        for (int i = 0; i < int(EntriesOf(type).size()); ++i)
            if (!IsUnlocked(type, i)) locked.push_back({type, i});
    return locked;
}

IceCreamConfiguration::Entries& IceCreamConfiguration::InTurn(IceCreamRewardType type) {
    if (const auto known = _inTurn.find(type); known != _inTurn.end()) return known->second;
    auto all = EntriesOf(type);
    int index = 0;
    // The index counts places in the full list, not in what is left: if entry 0 is dropped, the
    // next is still asked about as 1. It is captured by reference, so the count survives a copied
    // predicate.
    std::erase_if(all, [&](Entry) { return !IsUnlocked(type, index++); });
    return _inTurn.emplace(type, std::move(all)).first->second;
}

IceCreamConfiguration::Entry IceCreamConfiguration::TakeNew(IceCreamRewardType type) {
    const auto reward = GlcRewardSaveData::Instance().PopNewRewardDataByData(type);
    const auto all = EntriesOf(type);
    // With 4 entries, indexes 0 to 3 pass; -1 or 4 gives null, as does having no new reward.
    if (!reward || reward->ConfigIndex < 0 || reward->ConfigIndex >= int(all.size())) return nullptr;
    const Entry entry = all[std::size_t(reward->ConfigIndex)];
    InTurn(type).RemoveFromRemaining(entry);                // not twice in one offer
    return entry;
}

KivCommon::RandomListInTurn<Ref<SceneObject>>& IceCreamConfiguration::CustomRolesInTurn() {
    if (!_customRolesInTurn) _customRolesInTurn.emplace(CustomRoles);
    return *_customRolesInTurn;
}

VectorImage IceCreamConfiguration::GetRandomBucketMask() {
    if (!_bucketMaskRandomList) _bucketMaskRandomList.emplace(BucketMask);
    return _bucketMaskRandomList->GetAny();
}

}

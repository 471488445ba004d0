/*
 * Finds the icon of a reward and puts it on a sprite, a canvas picture or both. The box that
 * RewardSystem holds as current decides what is shown, and an id is looked up only when there is
 * none. Setup also resets the saved list of remaining rewards after showing the last of them.
 */
#include "SetupRewardIcon.h"
#include "RewardSystem.h"
#include "engine/data/Describe.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/GameRewardDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::House {

using Data::GameRewardType, Data::Manager::DataManager;
using Database::Resource;
COMPONENT(SetupRewardIcon);

VectorImage SetupRewardIcon::GetIcon(const Database::Base::GameRewardEntry& entry) {
    if (entry.Type == GameRewardType::Unlockable) {
        const auto* content = Resource::UnlockableDatabase()->FindByID(entry.ContentID);
        return content ? content->Icon : VectorImage();
    }
    if (entry.Type != GameRewardType::ActorReward) return {};
    const auto reward = Resource::RewardDatabase()->FindByID(entry.ContentID);
    return reward.Clothes ? reward.Clothes->ClothesIcon : reward.Hat ? reward.Hat->HatIcon : reward.Furniture ? reward.Furniture->Icon : VectorImage();
}

void SetupRewardIcon::ShowIconByRewardId(int id) {
    RewardSystem::Box*& box = RewardSystem::lastRewardBox();
    // The box found becomes the current one for everybody; WaitingGift relies on this to learn
    // what an id stands for. To show another id, the current box has to be cleared first.
    if (!box) box = Resource::GameRewardDatabase()->GetRewardById(id);
    const auto* group = RewardSystem::LastRewardsGroup();
    const VectorImage icon = box ? GetIcon(*box) : group ? group->CustomIcon : VectorImage();
    // Without an icon the earlier picture stays.
    if (icon.empty()) return;
    if (svgRenderer) svgRenderer->art = icon;
    if (svgImage) svgImage->art = icon;
}

void SetupRewardIcon::ShowIcon() { ShowIconByRewardId(DataManager::Instance().CachedGameData().RemainRewardData.LastRwardId); }

void SetupRewardIcon::Setup() {
    // Comes first, because ShowIcon takes its id from the data that is reset next.
    ShowIcon();
    DataManager::Instance().CachedGameData().RemainRewardData.RestData();
    DataManager::Instance().SaveData();
}

}

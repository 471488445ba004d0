/*
 * Walks through the list of rewards in the save, showing the front one until the list is empty.
 * Initialize must run first, as it fetches the pointer to that list. Hide removes the front entry
 * and calls Show for the next.
 */
#include "RewardPopUp.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/rewards/RewardSystem.h"
#include "game/shell/catalogue/GlobalKeys.h"
#include "game/shell/catalogue/GlobalVariables.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"

namespace KivoWorld::Menu {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID;
COMPONENT(RewardPopUp);

void RewardPopUp::Initialize() { _rewardIdList = &Data::Manager::DataManager::Instance().CachedGameData().RemainRewardData.LastRewardList; }

void RewardPopUp::Show() {
    // After the last present the scale stays 0 from Hide, and the menu gets its taps back.
    if (_rewardIdList->empty()) return _block->SetActive(false);
    const int id = _rewardIdList->front();
    House::RewardSystem::lastRewardBox() = nullptr;
    _setupRewardIcon->ShowIconByRewardId(id);
    // Counted when shown, so Hide sends 1 for the first present and 2 for the second.
    ++_rewardCount;
    Object().scale = Vec3(1);
    const auto reward = House::Database::Resource::RewardDatabase()->FindByID(id);
    _giftBox->SetActive(reward.Hat || reward.Clothes);
    _treasureBox->SetActive(!_giftBox->IsActiveItself());
    _block->SetActive(true);
    _onTouch();
}

void RewardPopUp::Hide() {
    Object().scale = Vec3(0);
    MessageCenter::Instance().TriggerEvent(MessageID::Menu_Show_Reward_Items, _rewardCount);
    // Erases from the save's own list, so this present won't be shown again.
    if (!_rewardIdList->empty()) _rewardIdList->erase(_rewardIdList->begin());
    House::Dialogue::GlobalVariables::Set(GlobalKeys::HasGift, !_rewardIdList->empty());        // who leaves the menu now finds the others later
    Show();
}

}

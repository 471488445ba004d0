/*
 * Shows what the hero can put on next, and on a tap equips it, saves, and dresses the hero before
 * it looks up the one that follows.
 */
#include "ClosetItem.h"
#include "engine/data/Describe.h"
#include "engine/motion/StateMachine.h"
#include "game/shell/data/DataManager.h"

using namespace KivoWorld;
using Data::Manager::DataManager, Data::RewardDatas, Data::RewardType;

COMPONENT(ClosetItem);

RewardDatas& ClosetItem::Wardrobe() { return DataManager::Instance().CachedGameData().GetRewardDatas(_hero->ActorId()); }

void ClosetItem::Show() {
    const auto next = House::Dressed::Find(_hero->ActorId(), _kind, Wardrobe().GetDisplaying(_kind));
    // Without a hat the clothes are read unasked, so the item found must have one of the two.
    _picture->art = next.Hat ? next.Hat->HatIcon : next.Clothes->ClothesIcon;
}

void ClosetItem::Touch() {
    Wardrobe().EquipDisplaying(_kind);
    DataManager::Instance().SaveData();
    _hero->Refresh();
    // Only after equipping, since the lookup starts from what the wardrobe now displays.
    Show();
    _hero->Get<StateMachine>()->On(_kind == RewardType::Hat ? "hatted" : "clap");
}

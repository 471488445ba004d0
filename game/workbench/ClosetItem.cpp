#include "ClosetItem.h"
#include "engine/data/Describe.h"
#include "engine/motion/StateMachine.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/ActorDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/databases/RewardDatabase.h"

using namespace KivoWorld;
using namespace KivoWorld::House::Database;
using Data::Manager::DataManager, Data::RewardDatas, Data::RewardType;

COMPONENT(ClosetItem);

static RewardDatas& WardrobeOf(House::Actors actor) { return DataManager::Instance().CachedGameData().GetRewardDatas(int(actor)); }

/// A hat or clothes by id; the hero's default ones for none.
static RewardDatabase::Result Find(House::Actors actor, RewardType kind, int id) {
    if (id != RewardDatas::NULL_REWARD_ID) return Resource::RewardDatabase()->FindByID(id);
    for (const auto& outfit : Resource::RewardDatabase()->GetDefaultOutfits(0))
        if (outfit.ActorID == int(actor) && outfit.Type == kind) return outfit;
    return {};
}

void ClosetItem::OnStart() {
    Dress();
    Show();
}

void ClosetItem::Show() {
    const auto next = Find(_actor, _kind, WardrobeOf(_actor).GetDisplaying(_kind));
    _picture->art = next.Hat ? next.Hat->HatIcon : next.Clothes->ClothesIcon;
}

void ClosetItem::Touch() {
    WardrobeOf(_actor).EquipDisplaying(_kind);
    DataManager::Instance().SaveData();
    Dress();
    Show();
    _hero->Get<StateMachine>()->On(_kind == RewardType::Hat ? "hatted" : "clap");
}

void ClosetItem::Dress() {
    const auto worn = Find(_actor, _kind, WardrobeOf(_actor).GetEquipped(_kind));
    if (worn.Clothes) return _hero->Dress(worn.Clothes->ClothesTexturePath);
    for (const auto& [name, hat] : _hero->Frame().hats->hats)
        if (worn.Hat->HatAsset == "pictures/" + hat.picture) _hero->Wear(name);
}

#include "Dressed.h"
#include "engine/data/Describe.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Data::RewardDatas, Data::RewardType;
using Database::RewardDatabase, Database::Resource;
COMPONENT(Dressed);

RewardDatabase::Result Dressed::Find(int actorId, RewardType kind, int id) {
    if (const auto won = Resource::RewardDatabase()->FindByID(id); won.Type == kind) return won;
    for (const auto& outfit : Resource::RewardDatabase()->GetDefaultOutfits(0))
        if (outfit.ActorID == actorId && outfit.Type == kind) return outfit;
    return {};
}

void Dressed::Refresh() {
    auto& wardrobe = Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(ActorId());
    for (const RewardType kind : {RewardType::Clothes, RewardType::Hat}) PutOn(Find(ActorId(), kind, wardrobe.GetEquipped(kind)));
}

void Dressed::PutOn(const RewardDatabase::Result& reward) {
    const auto puppet = Get<Puppet>();
    if (reward.Clothes) puppet->Dress(reward.Clothes->ClothesTexturePath);
    if (!reward.Hat) return;
    for (const auto& [name, hat] : puppet->Frame().hats->hats)
        if (reward.Hat->HatAsset == "pictures/" + hat.picture) return puppet->Wear(name);
}

}

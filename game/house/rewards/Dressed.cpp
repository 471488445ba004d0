/*
 * Puts hats and clothes on a character's puppet. Refresh asks the saved wardrobe what is equipped,
 * resolves each kind through Find and passes the result to PutOn, which alone touches the puppet.
 * Keep ends in PutOn too, after it has entered the choice in the wardrobe. Hats are matched by
 * their picture, so a rule over the assets reports each hat of the reward database that PutOn
 * could not find on the rack.
 */
#include "Dressed.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/Resource.h"

namespace KivoWorld::House {

using Data::RewardDatas, Data::RewardType;
using Database::RewardDatabase, Database::Resource;
COMPONENT(Dressed);

[[maybe_unused]] static const bool IS_CHECKED = AddAssetRule([](const auto& tell) {
    if (!World::Get().resources.Has("data/reward_database.json")) return;       // the assets of a test
    const auto& known = World::Get().Load<HatRack>("art/characters/hats").hats;
    for (const auto& actor : *Resource::RewardDatabase())
        for (const auto& hat : actor.HatsEntries)
            if (std::ranges::none_of(known, [&](const auto& one) { return hat.HatAsset == "pictures/" + one.second.picture; }))
                tell("reward " + std::to_string(hat.ID) + ": art/characters/hats.json does not say how " + hat.HatAsset + " sits");
});

RewardDatabase::Result Dressed::Find(int actorId, RewardType kind, int id) {
    // An id of the wrong kind counts as unknown: a hat's id asked for as clothes leads on to the
    // default outfits.
    if (const auto won = Resource::RewardDatabase()->FindByID(id); won.Type == kind) return won;
    for (const auto& outfit : Resource::RewardDatabase()->GetDefaultOutfits(0))
        if (outfit.ActorID == actorId && outfit.Type == kind) return outfit;
    return {};
}

void Dressed::Refresh() {
    auto& wardrobe = Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(ActorId());
    // What is equipped goes on first, so that things just won come after it, in the order of their
    // list.
    for (const RewardType kind : {RewardType::Clothes, RewardType::Hat}) PutOn(Find(ActorId(), kind, wardrobe.GetEquipped(kind)));
    if (!_triesOnWhatWasWon) return;
    for (const auto& won : TriedOn())
        if (won.ActorID == ActorId()) PutOn(won);
}

struct Fitting { std::vector<RewardDatabase::Result> rewards; };
std::vector<RewardDatabase::Result>& Dressed::TriedOn() { return The<Fitting>().rewards; }

void Dressed::Keep(const RewardDatabase::Result& reward, int id) {
    auto& wardrobe = Data::Manager::DataManager::Instance().CachedGameData().GetRewardDatas(ActorId());
    if (wardrobe.GetEquipped(reward.Type) != id && wardrobe.SetDisplayedReward(reward.Type, id)) wardrobe.EquipDisplaying(reward.Type);
    PutOn(reward);
}

void Dressed::PutOn(const RewardDatabase::Result& reward) {
    const auto puppet = Get<Puppet>();
    // A texture takes precedence; the SVG is used only where the texture path is empty.
    if (reward.Clothes) puppet->Dress(reward.Clothes->ClothesTexturePath.empty() ? reward.Clothes->ClothesSvgAsset : reward.Clothes->ClothesTexturePath);
    if (!reward.Hat) return;
    // The puppet knows hats by name, the database by path: the picture "a.svg" belongs to the
    // HatAsset "pictures/a.svg". Without a match Wear is not called.
    for (const auto& [name, hat] : puppet->Frame().hats->hats)
        if (reward.Hat->HatAsset == "pictures/" + hat.picture) return puppet->Wear(name);
}

}

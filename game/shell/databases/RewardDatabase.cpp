/*
 * Finds rewards by id, character or category, although hats, clothes and furniture lie in separate
 * vectors for each character. Small templates do the same work on the three entry types, and the
 * ResultOf overloads wrap an entry and its character's data into one common Result. The getters of
 * RewardDatabase fill their caches on first use and nothing here empties them, so records changed
 * later may not show. Results point into the records, which must stay in place as long as a Result
 * is used.
 */
#include "RewardDatabase.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House::Database {

using Data::RewardType;

static std::vector<int> IDsOf(const auto& entries, bool onlyUnlocked = false) {
    std::vector<int> ids;
    for (const auto& entry : entries)
        if (entry.UnlockedByDefault || !onlyUnlocked) ids.push_back(entry.ID);
    return ids;
}

template <class Entry> static const Entry* FindIn(const std::vector<Entry>& entries, int ID) {
    const auto found = std::ranges::find(entries, ID, &Entry::ID);
    return found == entries.end() ? nullptr : &*found;
}

// Only the id is set; the other fields keep the defaults of the entry type.
static void AddTo(auto& entries, int ID) { entries.emplace_back().ID = ID; }

static void Append(auto& all, const auto& more) { all.insert(all.end(), more.begin(), more.end()); }

namespace Base {

std::vector<int> ActorReward::UnlockedHatIDs() const { return IDsOf(HatsEntries, true); }
std::vector<int> ActorReward::UnlockedClothesIDs() const { return IDsOf(ClothesEntries, true); }
std::vector<int> ActorReward::UnlockedFurnitureIDs() const { return IDsOf(FurnitureEntries, true); }

std::vector<int> ActorReward::ListIDs(RewardType type) const {
    switch (type) {
    case RewardType::Clothes: return IDsOf(ClothesEntries);
    case RewardType::Hat: return IDsOf(HatsEntries);
    case RewardType::Furniture: return IDsOf(FurnitureEntries);
    default: return {};
    }
}

const HatEntry* ActorReward::FindHatEntryByID(int ID) const { return FindIn(HatsEntries, ID); }
const ClothesEntry* ActorReward::FindClothesEntryByID(int ID) const { return FindIn(ClothesEntries, ID); }
const FurnitureEntry* ActorReward::FindFurnitureEntryByID(int ID) const { return FindIn(FurnitureEntries, ID); }

// The callback gets the character's id so that the new id can tell whose it is. With
// GetNextRewardID, actor 2 and a counter at 7 give 30007, and the counter moves on to 8.
void ActorReward::AddHatEntry(const NewID& newID) { AddTo(HatsEntries, newID(ActorId)); }
void ActorReward::AddClothEntry(const NewID& newID) { AddTo(ClothesEntries, newID(ActorId)); }
void ActorReward::AddFurnitureEntry(const NewID& newID) { AddTo(FurnitureEntries, newID(ActorId)); }

}

static RewardDatabase::Result ResultOf(const Base::ActorReward& actor, const Base::HatEntry& hat) {
    return {actor.ActorId, RewardType::Hat, &hat, nullptr, nullptr, actor.DefaultCommentDialogueID, actor.DefaultGiftDialogueID, hat.SortingId};
}

static RewardDatabase::Result ResultOf(const Base::ActorReward& actor, const Base::ClothesEntry& clothes) {
    return {actor.ActorId, RewardType::Clothes, nullptr, &clothes, nullptr, actor.DefaultCommentDialogueID, actor.DefaultGiftDialogueID,
            clothes.SortingId};
}

/// Nobody talks about furniture.
static RewardDatabase::Result ResultOf(const Base::ActorReward& actor, const Base::FurnitureEntry& furniture) {
    return {actor.ActorId, RewardType::Furniture, nullptr, nullptr, &furniture, -1, -1, furniture.SortingId};
}

RewardDatabase::Result RewardDatabase::FindByID(int ID) {
    // Only hits are kept. An id that isn't found is searched for again on the next call.
    if (const auto known = _allRewardsCache.find(ID); known != _allRewardsCache.end()) return known->second;
    for (const Base::ActorReward& actor : Database) {
        // False for a null entry. Otherwise the id isn't in the cache yet, so emplace inserts it
        // and gives true, which stops the || chain below at the first match. The type of the
        // pointer picks the ResultOf overload.
        const auto keep = [&](const auto* entry) { return entry && _allRewardsCache.emplace(ID, ResultOf(actor, *entry)).second; };
        if (keep(actor.FindHatEntryByID(ID)) || keep(actor.FindClothesEntryByID(ID)) || keep(actor.FindFurnitureEntryByID(ID)))
            return _allRewardsCache[ID];
    }
    return {};
}

const Base::ActorReward* RewardDatabase::GetActorRewards(const std::string& name) const {
    const auto found = std::ranges::find(Database, name, &Base::ActorReward::Name);
    return found == Database.end() ? nullptr : &*found;
}

const std::vector<int>& RewardDatabase::GetAllRewardId() {
    // An empty list stands for "not collected yet", so a database without rewards is simply walked
    // again.
    if (_allRewardId.empty())
        for (const Base::ActorReward& actor : Database)
            for (const RewardType type : {RewardType::Hat, RewardType::Clothes, RewardType::Furniture}) Append(_allRewardId, actor.ListIDs(type));
    return _allRewardId;
}

const std::vector<RewardDatabase::Result>& RewardDatabase::GetAllRewardByCategoryType(CollectionCategory category) {
    // isNew is true on the first request for a category. One without rewards is kept as an empty
    // list and not collected again. References handed out earlier stay valid, since a std::map
    // doesn't move its values when it grows.
    const auto [found, isNew] = _allRewardsCategoryType.try_emplace(category);
    const auto collect = [&](const auto& entries) {
        for (const auto& entry : entries)
            if (entry.CollectionCategory == category) found->second.push_back(FindByID(entry.ID));
    };
    if (isNew)
        for (const Base::ActorReward& actor : Database) {
            collect(actor.HatsEntries);
            collect(actor.ClothesEntries);
            collect(actor.FurnitureEntries);
        }
    return found->second;
}

const std::vector<RewardDatabase::Result>& RewardDatabase::GetDefaultOutfits(int SortingIdOffset) {
    // The default outfits lie outside the entry vectors, where FindByID doesn't look, so their
    // results are built directly. The offset goes into the kept copies: SortingId 3 with offset
    // 100 is stored as 103, and a later call with 200 still gets 103.
    if (_defaultOutfits.empty()) {
        for (const Base::ActorReward& actor : Database)
            Append(_defaultOutfits, std::array{ResultOf(actor, actor.defaultClothes), ResultOf(actor, actor.defaultHat)});
        for (Result& outfit : _defaultOutfits) outfit.SortingId += SortingIdOffset;
    }
    return _defaultOutfits;
}

const std::vector<int>& RewardDatabase::GetDefaultOutfitsId() {
    // Clothes before hat for each character, the same order as in GetDefaultOutfits.
    if (_defaultOutfitsId.empty())
        for (const Base::ActorReward& actor : Database) Append(_defaultOutfitsId, std::array{actor.defaultClothes.ID, actor.defaultHat.ID});
    return _defaultOutfitsId;
}

}

#pragma once
#include "GenericDatabase.h"
#include "VectorImage.h"
#include "game/shell/data/HouseTypes.h"
#include "game/shell/data/RewardTypes.h"
#include <functional>
#include <unordered_map>

namespace KivoWorld::House::Database {
namespace Base {

struct HatEntry {
    int ID = 0;                                     ///< unique over all characters, hats, clothes and furniture
    VectorImage HatAsset, HatIcon, IconOutline;
    bool UnlockedByDefault = false;
    int CommentDialogueID = -1, GiftDialogueID = -1;
    float HatOffsetInCloset = 0;
    float IconSizeInUI = 1, IconOffsetInUIX = 0, IconOffsetInUIY = 0;
    float IconOutlineSizeInUI = 1, IconOutlineOffsetInUIX = 0, IconOutlineOffsetInUIY = 0;
    House::CollectionCategory CollectionCategory{};
    int SortingId = 0;
    BOOST_DESCRIBE_CLASS(HatEntry, (), (ID, HatAsset, HatIcon, IconOutline, UnlockedByDefault, CommentDialogueID, GiftDialogueID, HatOffsetInCloset,
        IconSizeInUI, IconOffsetInUIX, IconOffsetInUIY, IconOutlineSizeInUI, IconOutlineOffsetInUIX, IconOutlineOffsetInUIY,
        CollectionCategory, SortingId), (), ())
};

struct ClothesEntry {
    int ID = 0;
    std::string ClothesTexturePath;                 ///< the outfit in the character's folder "clothes", as Puppet::Dress takes it
    VectorImage ClothesSvgAsset;                    ///< lies over the body if there is no such outfit
    VectorImage ClothesIcon, IconOutline;
    bool UnlockedByDefault = false;
    int CommentDialogueID = -1, GiftDialogueID = -1;
    float IconSizeInUI = 1, IconOffsetInUIX = 0, IconOffsetInUIY = 0;
    float IconOutlineSizeInUI = 1, IconOutlineOffsetInUIX = 0, IconOutlineOffsetInUIY = 0;
    House::CollectionCategory CollectionCategory{};
    int SortingId = 0;
    BOOST_DESCRIBE_CLASS(ClothesEntry, (), (ID, ClothesTexturePath, ClothesSvgAsset, ClothesIcon, IconOutline, UnlockedByDefault, CommentDialogueID,
        GiftDialogueID, IconSizeInUI, IconOffsetInUIX, IconOffsetInUIY, IconOutlineSizeInUI, IconOutlineOffsetInUIX, IconOutlineOffsetInUIY,
        CollectionCategory, SortingId), (), ())
};

/// What tools show for a kind of reward as long as it has no picture.
struct RewardPlaceholer {
    Data::RewardType Type{};
    VectorImage VectorGraphic;
    BOOST_DESCRIBE_CLASS(RewardPlaceholer, (), (Type, VectorGraphic), (), ())
};

struct FurnitureEntry {
    int ID = 0;
    VectorImage Icon, IconOutline;
    std::vector<VectorImage> FurnitureAssets;       ///< one for each part of its place in the house
    SwitchableFurniture FurnitureType{};
    bool UnlockedByDefault = false;
    float IconSizeInUI = 1, IconOffsetInUIX = 0, IconOffsetInUIY = 0;
    float IconOutlineSizeInUI = 1, IconOutlineOffsetInUIX = 0, IconOutlineOffsetInUIY = 0;
    House::CollectionCategory CollectionCategory{};
    int SortingId = 0;
    BOOST_DESCRIBE_CLASS(FurnitureEntry, (), (ID, Icon, IconOutline, FurnitureAssets, FurnitureType, UnlockedByDefault, IconSizeInUI, IconOffsetInUIX,
        IconOffsetInUIY, IconOutlineSizeInUI, IconOutlineOffsetInUIX, IconOutlineOffsetInUIY, CollectionCategory, SortingId), (), ())
};

/// All that one character can win.
struct ActorReward {
    using NewID = std::function<int(int actorID)>;

    std::string Name = "New Reward";
    int ActorId = 0;
    HatEntry defaultHat;                            ///< worn when nothing that was won is
    ClothesEntry defaultClothes;
    std::vector<HatEntry> HatsEntries;
    std::vector<ClothesEntry> ClothesEntries;
    std::vector<FurnitureEntry> FurnitureEntries;
    int DefaultCommentDialogueID = -1, DefaultGiftDialogueID = -1;

    /// What the character owns from the start.
    std::vector<int> UnlockedHatIDs() const;
    std::vector<int> UnlockedClothesIDs() const;
    std::vector<int> UnlockedFurnitureIDs() const;
    std::vector<int> ListIDs(Data::RewardType type) const;
    /// Null if there is none.
    const HatEntry* FindHatEntryByID(int ID) const;
    const ClothesEntry* FindClothesEntryByID(int ID) const;
    const FurnitureEntry* FindFurnitureEntryByID(int ID) const;

    void AddHatEntry(const NewID& newID);
    void AddClothEntry(const NewID& newID);
    void AddFurnitureEntry(const NewID& newID);

    BOOST_DESCRIBE_CLASS(ActorReward, (), (Name, ActorId, defaultHat, defaultClothes, HatsEntries, ClothesEntries, FurnitureEntries,
        DefaultCommentDialogueID, DefaultGiftDialogueID), (), ())
};

}

/// The hats, clothes and furniture of the characters.
class RewardDatabase : public ListGenericDatabase<Base::ActorReward> {
public:
    static constexpr char DB_NAME[] = "Reward";

    /// A reward by its id; of type Unassigned when there is none.
    struct Result {
        int ActorID = 0;
        Data::RewardType Type{};
        const Base::HatEntry* Hat = nullptr;        ///< one of the three, by type
        const Base::ClothesEntry* Clothes = nullptr;
        const Base::FurnitureEntry* Furniture = nullptr;
        int DefaultCommentDialogueID = -1, DefaultGiftDialogueID = -1;
        int SortingId = 0;
    };

    /// Of two with the same id the first counts. Each id is searched for once a run, and so are the lists below.
    Result FindByID(int ID);
    const Base::ActorReward* GetActorRewards(const std::string& name) const;
    const std::vector<int>& GetAllRewardId();
    const std::vector<Result>& GetAllRewardByCategoryType(CollectionCategory category);
    /// Clothes and hat of each character. The offset of the first call counts for the whole run.
    const std::vector<Result>& GetDefaultOutfits(int SortingIdOffset);
    const std::vector<int>& GetDefaultOutfitsId();
    /// An id for a new reward: (actor id + 1) * 10000 and a number that all characters share.
    int GetNextRewardID(int actorID) { return (actorID + 1) * 10000 + nextRewardID++; }

    std::optional<Names> ListEntryNames() const override { return NamesBy([](const auto& one) { return one.Name; }); }
    std::string ObjectName() const override { return DB_NAME; }

private:
    int nextRewardID = 1;
    std::unordered_map<int, Result> _allRewardsCache;
    std::vector<int> _allRewardId, _defaultOutfitsId;
    std::vector<Result> _defaultOutfits;
    std::map<CollectionCategory, std::vector<Result>> _allRewardsCategoryType;

    BOOST_DESCRIBE_CLASS(RewardDatabase, (ListGenericDatabase<Base::ActorReward>), (), (), (nextRewardID))
};

}

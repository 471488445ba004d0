#pragma once
#include "GenericDatabase.h"
#include "VectorImage.h"
#include "game/shell/data/RewardTypes.h"

namespace KivoWorld::House::Database {
namespace Base {

/// A reward box.
struct GameRewardEntry {
    int ID = 0;                                     ///< for tools only
    Data::GameRewardType Type{};
    int ContentID = 0;                              ///< what it holds, and its name everywhere else: unique over all lists
    bool Rewarded = false;                          ///< handed out in this run
    Data::GameRewardPointType PointType{};          ///< for what it was drawn in this run
    BOOST_DESCRIBE_CLASS(GameRewardEntry, (), (ID, Type, ContentID, Rewarded, PointType), (), ())
};

/// The boxes that one kind of play can earn.
struct GameRewardList {
    std::string Name = "New Game Reward List";
    Data::GameRewardPointType GameRewardPointType{};    ///< no other list has it
    std::vector<GameRewardEntry> Rewards;
    std::string RewardEndingScreen;                 ///< the template that shows a box being won; read when it is needed
    bool RewardPlayerAtFirstTime = false;           ///< the first play of a game wins a box at once
    bool Sequenced = false;                         ///< boxes come in the order of the list, not by chance
    bool Failback = false;                          ///< also gives boxes when another list has none left
    VectorImage CustomIcon;

    void Add(const std::function<int()>& newID) { Rewards.emplace_back().ID = newID(); }

    BOOST_DESCRIBE_CLASS(GameRewardList, (), (Name, GameRewardPointType, Rewards, RewardEndingScreen, RewardPlayerAtFirstTime,
        Sequenced, Failback, CustomIcon), (), ())
};

}

/// The reward boxes. Pointers to them stay good for the whole run.
class GameRewardDatabase : public ListGenericDatabase<Base::GameRewardList> {
public:
    static constexpr char DB_NAME[] = "GameRewardList";
    using Boxes = std::vector<Base::GameRewardEntry*>;

    int GetNextRewardID() { return nextGameRewardID++; }
    bool IsDuplicated(const std::string& name) const;
    bool IsProvidingRewardPoints(Data::GameRewardPointType pointType) const;

    /// These three throw if there is no such list: ask IsProvidingRewardPoints first.
    Base::GameRewardList& GetRewardList(Data::GameRewardPointType pointType);
    Ref<SceneObject> GetRewardEndingScreen(Data::GameRewardPointType pointType);
    bool ShouldRewardPlayerAtFirstTime(Data::GameRewardPointType pointType) { return GetRewardList(pointType).RewardPlayerAtFirstTime; }

    /// By what it holds; null for a negative number and if there is none.
    Base::GameRewardEntry* GetRewardById(int contextId);
    /// What a list still has to give, in its order. Nothing if there is no list, or more than one.
    Boxes GetAllRewardsExcept(Data::GameRewardPointType pointType, Data::GameRewardType contentType, const std::vector<int>& exceptIDs,
                              bool& sequenced);
    /// The same of all lists that help out.
    Boxes GetAllRewardsFromFailbackExcept(Data::GameRewardType contentType, const std::vector<int>& exceptIDs);
    std::vector<int> GetAllRewardIDs(Data::GameRewardPointType pointType, Data::GameRewardType contentType) const;
    /// Divides the boxes of all lists whose point type has this in its name: those among 'exceptIDs' are unlocked.
    void GetAllRewardListById(const std::vector<int>& exceptIDs, const std::string& rewardName, Boxes& unlockRewards, Boxes& lockRewards);

    std::optional<Names> ListEntryNames() const override {
        return NamesBy([](const auto& one) { return one.Name + " (" + ToText(one.GameRewardPointType) + ")"; });
    }
    std::string ObjectName() const override { return DB_NAME; }

private:
    int nextGameRewardID = 1;

    BOOST_DESCRIBE_CLASS(GameRewardDatabase, (ListGenericDatabase<Base::GameRewardList>), (), (), (nextGameRewardID))
};

}

#pragma once
#include "ContentTypes.h"
#include "RewardTypes.h"
#include "engine/data/Dictionary.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld::Data {

/// Stamp cards: the games that were finished since the last reward box, by what was played.
class RewardTicketData {
public:
    Dictionary<GameRewardPointType, std::vector<MinigameType>> Points;

    /// All games share one card, each job has its own.
    std::vector<MinigameType>& CreateOrGetPoints(GameRewardPointType pointType);
    /// How many stamps the card has now; 0 for what earns none.
    int Beat(MinigameType minigameType);
    void Clear(MinigameType minigameType);

    BOOST_DESCRIBE_CLASS(RewardTicketData, (), (Points), (), ())
};

/// The content that is open though the catalogue locks it, by the numbers of the unlockable database, the newest first.
class UnlockablesData {
public:
    std::vector<int> unlocked;

    void Add(int ID);
    void Add(const std::vector<int>& IDs) { for (const int ID : IDs) Add(ID); }
    void Add(MinigameType minigameType);
    int FindIndex(int ID) const;
    House::Database::Base::Unlockable::LockState GetLockState(MinigameType minigameType) const;

    BOOST_DESCRIBE_CLASS(UnlockablesData, (), (unlocked), (), ())
};

/// Rewards that were won but not shown yet.
class RemainRewardData {
public:
    std::vector<int> RemainRewardList;
    int LastRwardId = -1;                           ///< spelled as in all stored files

    void AddRemainRewardId(int id);
    /// The oldest has been shown.
    void TakeFirst();
    void RestData();
    int RemainRewardCount() const { return int(RemainRewardList.size()); }
    /// Those that were there before this run.
    int RemainLastRewardCount() const { return int(RemainRewardList.size()) - int(LastRewardList.size()); }

    std::vector<int> LastRewardList;                ///< of this run; not stored

    BOOST_DESCRIBE_CLASS(RemainRewardData, (), (RemainRewardList, LastRwardId, RemainRewardCount, RemainLastRewardCount), (), ())
};

}

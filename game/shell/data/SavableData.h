#pragma once
#include "AdventureData.h"
#include "Earnings.h"
#include "PlayedGames.h"
#include "RewardDatas.h"
#include "Session.h"

namespace KivoWorld::House::Database::Base { struct GameRewardEntry; }

namespace KivoWorld::Data::SavableDatas {

struct PlayerInfo {
    int Age = 0;
    BOOST_DESCRIBE_CLASS(PlayerInfo, (), (Age), (), ())
};

/// All that a child has reached: what the save file holds. DataManager has the one of this run; change it there, then let it save.
class SavableData {
public:
    PlayerInfo Profile;
    Session GameProgression;
    std::vector<RewardDatas> Rewards;               ///< by actor id; ask GetRewardDatas
    Data::RewardTicketData RewardTicketData;
    Data::UnlockablesData UnlockablesData;
    Data::GameIsNewData GameIsNewData;
    Data::GamesPlayedCounter GamesPlayedCounter;
    AdventureData AdventureLockData;
    Data::RemainRewardData RemainRewardData;

    const std::vector<int>& GetUnlockedUnlockableIDs() const { return UnlockablesData.unlocked; }
    /// Of all characters and kinds.
    std::vector<int> GetUnlockedActorRewardIDs() const;
    /// Gives what the box holds.
    void Reward(const House::Database::Base::GameRewardEntry& reward);
    void AddActorReward(int actorID, RewardType rewardType, int ID) { GetRewardDatas(actorID).Add(rewardType, ID); }
    void AddUnlockable(MinigameType minigameType) { UnlockablesData.Add(minigameType); }
    /// With what every character owns from the start. Throws for a number that is no character's.
    RewardDatas& GetRewardDatas(int actorID);
    bool ContainsActorReward(int actorID, RewardType rewardType, int ID) { return GetRewardDatas(actorID).Contains(rewardType, ID); }
    House::Database::Base::Unlockable::LockState GetLockState(MinigameType minigameType) const { return UnlockablesData.GetLockState(minigameType); }
    int FindUnlockableIndex(int ID) const { return UnlockablesData.FindIndex(ID); }
    /// How many stamps the game's card has now.
    int BeatGame(MinigameType minigameType) { return RewardTicketData.Beat(minigameType); }
    void ClearRewardPoints(MinigameType minigameType) { RewardTicketData.Clear(minigameType); }
    std::vector<MinigameType>& FindGameRewardTicket(GameRewardPointType pointType) { return RewardTicketData.CreateOrGetPoints(pointType); }

    BOOST_DESCRIBE_CLASS(SavableData, (), (Profile, GameProgression, Rewards, RewardTicketData, UnlockablesData, GameIsNewData, GamesPlayedCounter,
        AdventureLockData, RemainRewardData), (), ())
};

}

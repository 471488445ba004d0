#pragma once
#include "engine/core/World.h"
#include "game/shell/data/ContentTypes.h"
#include "game/shell/data/RewardTypes.h"

namespace KivoWorld::House {

namespace Database::Base {
struct GameRewardEntry;
struct GameRewardList;
}

/// Finished games earn reward boxes: each puts a stamp on a card, and the third pays a box out. Some games pay at their first play.
class RewardSystem {
public:
    using Box = Database::Base::GameRewardEntry;
    using EndPlayable = std::function<void(bool hasReward)>;
    static constexpr int NUM_POINTS_FOR_A_REWARD = 3;

    /// The box that is being earned or was handed out last; null if there is none.
    static Box*& lastRewardBox() { return The<RewardSystem>()._lastRewardBox; }
    static Database::Base::GameRewardList*& LastRewardsGroup() { return The<RewardSystem>()._lastRewardsGroup; }

    /// Counts a finished game and shows its stamps, below 'parent' if there is one; then the callback learns whether a box was won.
    /// False, and the callback at once, when the game earns nothing.
    static bool CheckRewardingPlayer(Data::MinigameType game, const EndPlayable& endPlayable, Ref<SceneObject> parent = nullptr);
    /// Has the pictures of the stamps painted beside the game, before they are shown.
    static void PaintAhead(Data::MinigameType game);
    /// Draws the current box, or keeps one that still waits for the same kind of play. False when nothing is left to win.
    static bool GenerateRewardBox(Data::MinigameType game);
    static bool GenerateRewardBox(Data::GameRewardPointType pointType);
    /// Whether there would be a box. Draws none, and counts none as won.
    static bool IsAnythingLeft(Data::GameRewardPointType pointType);
    /// How many stamps to show. The last one hands the current box out.
    static int BeatGame(Data::MinigameType game);
    /// Gives the child what the current box holds. The house's characters will know of a gift, and whether it is of this type.
    static void ClaimLastRewardBox(Data::GameRewardType rewardType);
    /// The child has what lies in it.
    static bool IsOwned(const Box& box);
    static void SetLastRewardList(Data::GameRewardPointType pointType);
    /// The games whose stamps are to be shown, the newest last.
    static const std::vector<Data::MinigameType>& Card() { return The<RewardSystem>()._card; }

private:
    Box* _lastRewardBox = nullptr;
    Database::Base::GameRewardList* _lastRewardsGroup = nullptr;
    Ref<SceneObject> _rewardScreenGo;               // while it plays
    std::vector<Data::MinigameType> _card;
};

}

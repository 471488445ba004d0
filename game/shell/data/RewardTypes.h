#pragma once
#include "engine/data/Enum.h"

/// What a character can win.
#define REWARD_TYPES(TYPE) TYPE(Unassigned, 0) TYPE(Clothes, 1) TYPE(Hat, 2) TYPE(Furniture, 3)

/// What a reward box holds: an id of the reward database, or one of the unlockable database.
#define GAME_REWARD_TYPES(TYPE) TYPE(Unassigned, 0) TYPE(ActorReward, 1) TYPE(Unlockable, 2)

/// What is played to earn a point. The names stand in save files; all with "Game" in them share one stamp card.
#define GAME_REWARD_POINT_TYPES(TYPE) \
    TYPE(None, 0) TYPE(MiniGame, 1) TYPE(JobBakery, 2) TYPE(JobDoctor, 3) TYPE(GameWeights, 4) TYPE(GameTangram, 5) TYPE(GameTraceNumber, 6) \
    TYPE(GameHideAndSeek, 7) TYPE(RegisteredAccount, 8) TYPE(JobPizzeria, 9) TYPE(GameTrashSorting, 10) TYPE(GamePiano, 11) \
    TYPE(NormalAdventure, 12) TYPE(HalloweenAdventure, 13) TYPE(DevNormalAdventure, 14) TYPE(ChineseNewYearAdventure, 15) \
    TYPE(ChineseNewYearMiniGame, 16)

namespace KivoWorld::Data {

ENUM_TABLE(RewardType, REWARD_TYPES)
ENUM_TABLE(GameRewardType, GAME_REWARD_TYPES)
ENUM_TABLE(GameRewardPointType, GAME_REWARD_POINT_TYPES)

}

#pragma once
#include "ContentTypes.h"
#include "engine/data/Dictionary.h"
#include <boost/describe/class.hpp>

namespace KivoWorld::Data::SavableDatas {

/// How many stars a game gives before it rests, and for how long.
struct StarsLimits {
    int StarCountPerPool = 3;
    int HoursToRestoreThePool = 24;
    int MinigameCountToRestoreThePool = 5;
};

/// How well each game is played. A game is named by its content type, "GameColors". The stars wait for somebody to register limits.
class Session {
public:
    Dictionary<std::string, int> GameSkillMap;
    int GameCount = 0;
    Dictionary<std::string, int> GameAvailableStarsInThePool;
    Dictionary<std::string, int> GameCountToRestoreStarsPool;
    Dictionary<std::string, int> GameTimeToRestoreStarsPool;    ///< in hours since the year 1, UTC

    bool HasPlayedGameBefore(const std::string& gameName) const { return GameSkillMap.contains(gameName); }

    void RegisterGameInIsland(MinigameType gameType, const std::string& gameId, const std::string& islandName);
    /// The first limits of a game count.
    void RegisterStarsLimitsInGame(const StarsLimits& starsLimits, MinigameType gameType, const std::string& gameId);
    /// What is left. These two throw for a game without limits.
    int GetGamePoolStars(MinigameType gameType, const std::string& gameId) const { return GetGamePoolStars(KeyOf(gameType, gameId)); }
    int GetGamePoolStars(const std::string& gameTypeId) const;
    /// The same, after a pool that has rested long enough is full again.
    int UpdateGamePoolStarsInfo(const std::string& gameTypeId);
    /// Counts the game; whether it earned a star.
    bool OnGameFinished(MinigameType gameType, const std::string& gameId);
    int UpdateIslandStarsPoolInfo(const std::string& islandName);
    bool HasIslandStarsToCollect(const std::string& islandName) const;

private:
    static std::string KeyOf(MinigameType gameType, const std::string& gameId) { return ToText(gameType) + gameId; }

    std::map<std::string, std::vector<std::string>> _gamesInIsland;
    std::map<std::string, StarsLimits> _gameStarsLimits;

    BOOST_DESCRIBE_CLASS(Session, (), (GameSkillMap, GameCount, GameAvailableStarsInThePool, GameCountToRestoreStarsPool,
        GameTimeToRestoreStarsPool), (), ())
};

}

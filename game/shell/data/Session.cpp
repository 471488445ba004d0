/*
 * Keeps a pool of stars for each game. Finishing a game takes one star while the pool has some,
 * and an empty pool has to rest for a number of games and of hours. A game without an entry in the
 * pool map counts as full, its size read from the registered limits. Finishing and asking never
 * refill a pool; the two update methods do.
 */
#include "Session.h"
#include "engine/core/DateTime.h"

namespace KivoWorld::Data::SavableDatas {

static int HoursNow() { return int(std::chrono::floor<std::chrono::hours>(DateTime::UtcNow().SinceYear1()).count()); }

void Session::RegisterGameInIsland(MinigameType gameType, const std::string& gameId, const std::string& islandName) {
    _gamesInIsland[islandName].push_back(KeyOf(gameType, gameId));
}

void Session::RegisterStarsLimitsInGame(const StarsLimits& starsLimits, MinigameType gameType, const std::string& gameId) {
    _gameStarsLimits.emplace(KeyOf(gameType, gameId), starsLimits);
}

int Session::GetGamePoolStars(const std::string& gameTypeId) const {
    const auto stars = GameAvailableStarsInThePool.find(gameTypeId);
    return stars == GameAvailableStarsInThePool.end() ? _gameStarsLimits.at(gameTypeId).StarCountPerPool : stars->second;
}

int Session::UpdateGamePoolStarsInfo(const std::string& gameTypeId) {
    const int stars = GetGamePoolStars(gameTypeId);
    if (stars > 0 || !GameAvailableStarsInThePool.contains(gameTypeId)) return stars;
    // Both conditions must hold, and both comparisons are strict: reaching the stored count or
    // hour is not yet enough.
    const bool hasRested = GameCount > GameCountToRestoreStarsPool[gameTypeId] && HoursNow() > GameTimeToRestoreStarsPool[gameTypeId];
    return hasRested ? GameAvailableStarsInThePool[gameTypeId] = _gameStarsLimits.at(gameTypeId).StarCountPerPool : 0;
}

bool Session::OnGameFinished(MinigameType gameType, const std::string& gameId) {
    ++GameCount;
    const std::string key = KeyOf(gameType, gameId);
    const auto found = _gameStarsLimits.find(key);
    if (found == _gameStarsLimits.end() || found->second.StarCountPerPool <= 0) return false;
    const StarsLimits& limits = found->second;
    if (!GameAvailableStarsInThePool.contains(key)) {
        GameAvailableStarsInThePool[key] = limits.StarCountPerPool - 1;
        return true;
    }
    int& stars = GameAvailableStarsInThePool[key];
    // A rested pool still gives no star here until UpdateGamePoolStarsInfo has filled it.
    if (stars <= 0) return false;
    if (--stars == 0) {
        // With the default limits, a pool emptied at GameCount 10 stores 15, so it can fill again
        // from GameCount 16 on.
        GameCountToRestoreStarsPool[key] = GameCount + limits.MinigameCountToRestoreThePool;
        GameTimeToRestoreStarsPool[key] = HoursNow() + limits.HoursToRestoreThePool;
    }
    return true;
}

int Session::UpdateIslandStarsPoolInfo(const std::string& islandName) {
    int stars = 0;
    for (const std::string& game : _gamesInIsland[islandName]) stars += UpdateGamePoolStarsInfo(game);
    return stars;
}

// Reads without refilling, so call UpdateIslandStarsPoolInfo first if rested pools should count.
// An unknown island gives false.
bool Session::HasIslandStarsToCollect(const std::string& islandName) const {
    const auto found = _gamesInIsland.find(islandName);
    return found != _gamesInIsland.end() && std::ranges::any_of(found->second, [&](const std::string& game) { return GetGamePoolStars(game) > 0; });
}

}

#pragma once
#include "AccessibleContent.h"
#include "engine/core/World.h"

namespace KivoWorld::Data::Manager {

/// One visit to the games: a single one that the child picked, or all of an island by chance. It goes from scene to scene and is not
/// saved. Calls in this order: LastCategoryEntered, StartSession, GetFirstMinigame as long as HasNextMinigame, EndSession.
class GameSession {
public:
    using Minigame = std::optional<MinigameData>;
    static constexpr int DefaultStarsPerSession = 1;

    static GameSession& Instance() { return The<GameSession>(); }

    static GameMenuCategoryType& LastCategoryEntered() { return Instance()._lastCategoryEntered; }
    /// Taken last from this session's pool.
    static const Minigame& LastMinigameEntered() { return Instance()._lastMinigameEntered; }
    /// Also after its session.
    static Minigame& LastMiniGamePlayed() { return Instance()._lastMiniGamePlayed; }
    static std::string& SessionArgs() { return Instance()._sessionArgs; }
    static bool SessionStarted() { return Instance()._sessionStarted; }

    void StartSession(const std::string& minigamePath, const std::string& sessionArgs);
    void StartSession();
    void StartJobSession(const std::string& jobPath, MinigameType type);
    /// Takes a game from the pool: the next, or the one with this template. Nothing if it is not there.
    static Minigame GetFirstMinigame();
    static Minigame GetSpecificMinigame(const std::string& minigamePath);
    bool HasNextMinigame() const { return _minigamePlayed < MinigamesPerSession(); }
    const std::vector<MinigameData>& MinigamesPool() const { return _minigamesPool; }
    void EndSession();
    void Reset();

    // For scenes that count prizes or guide a finger between islands. The session itself asks for none of these.
    bool PrizeEarned = false, IslandSwipeGuide = true;
    static bool FadeOutLoaderManualy() { return false; }
    static void UnblockEndSessionInput() {}

    /// The island entered last; null if the catalogue lacks it. Throws before any was entered.
    static IslandData* GetPickedIsland();
    static IslandData* GetIslandData(GameMenuCategoryType type);

    /// Handed to whoever asks first.
    MinigameType LoadingMinigame() { return std::exchange(_loadingMinigame, MinigameType::Unassigned); }
    void SetLoadingMinigame(MinigameType type) { _loadingMinigame = type; }

private:
    int MinigamesPerSession() const;

    GameMenuCategoryType _lastCategoryEntered{};
    Minigame _lastMinigameEntered, _lastMiniGamePlayed;
    std::string _sessionArgs;
    bool _sessionStarted = false;
    bool _singleMinigameSession = false;            // stays set for the run, so that later islands give one game each too
    int _minigamePlayed = 0;
    std::vector<MinigameData> _minigamesPool;
    MinigameType _loadingMinigame{};
};

}

/*
 * Fills a pool of games for one visit and hands them out until the number taken reaches the size
 * of the visit. Both forms of StartSession draw on the island entered last, so the category has to
 * be set before them. A job session leaves the pool empty and just records its job as entered and
 * played.
 */
#include "GameSession.h"
#include "World.h"
#include "framework/core/log/KivLogger.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Data::Manager {

void GameSession::StartSession(const std::string& minigamePath, const std::string& sessionArgs) {
    // Looked up before Reset, so if no category is set the exception leaves the current session
    // untouched.
    const IslandData* island = GetPickedIsland();
    Reset();
    // Has to follow Reset, which clears the arguments.
    _sessionArgs = sessionArgs;
    _sessionStarted = _singleMinigameSession = true;
    if (!island) return;
    const auto game = std::ranges::find(island->Minigames, minigamePath, &MinigameData::MinigamePath);
    if (game != island->Minigames.end()) _minigamesPool = {*game};
}

void GameSession::StartSession() {
    Reset();
    _sessionStarted = true;
    // Returns before GetPickedIsland, which would throw here; the session counts as started, with
    // an empty pool.
    if (_lastCategoryEntered == GameMenuCategoryType::Unassigned)
        return KivLogger::LogError("ERROR", "fix LastIslandEntered == null right now so we cant load from game scene directly");
    // The pool is a copy, so shuffling it and taking games out leave the catalogue's order alone.
    if (const IslandData* island = GetPickedIsland()) _minigamesPool = island->Minigames;
    Core::Helpers::Extensions::ListExtensions::Shuffle(_minigamesPool);
}

void GameSession::StartJobSession(const std::string& jobPath, MinigameType type) {
    Reset();
    _sessionStarted = true;
    MinigameData job;
    job.MinigamePath = jobPath;
    job.Type = type;
    _lastMinigameEntered = _lastMiniGamePlayed = job;
}

GameSession::Minigame GameSession::GetFirstMinigame() {
    const auto& pool = Instance()._minigamesPool;
    return GetSpecificMinigame(pool.empty() ? "" : pool.front().MinigamePath);
}

GameSession::Minigame GameSession::GetSpecificMinigame(const std::string& minigamePath) {
    GameSession& session = Instance();
    const auto found = std::ranges::find(session._minigamesPool, minigamePath, &MinigameData::MinigamePath);
    Minigame game;
    if (found != session._minigamesPool.end()) {
        game = *found;
        session._minigamesPool.erase(found);
    }
    // Counts even if nothing was found, so a loop on HasNextMinigame ends: an island of three
    // games gives three rounds.
    ++session._minigamePlayed;
    return session._lastMinigameEntered = session._lastMiniGamePlayed = game;
}

int GameSession::MinigamesPerSession() const {
    if (_singleMinigameSession) return 1;
    const IslandData* island = GetPickedIsland();
    return island ? int(island->Minigames.size()) : 0;
}

void GameSession::EndSession() {
    _sessionStarted = false;
    Reset();
}

// Leaves the category, which StartSession still reads afterwards, and the game played last.
void GameSession::Reset() {
    _minigamePlayed = 0;
    _minigamesPool.clear();
    _lastMinigameEntered.reset();
    _sessionArgs.clear();
}

IslandData* GameSession::GetPickedIsland() {
    if (LastCategoryEntered() == GameMenuCategoryType::Unassigned)
        throw std::logic_error("LastIslandEntered is Unassigned, so we cant get the island data using GameSession.GetPickedData");
    return GetIslandData(LastCategoryEntered());
}

// Points into the catalogue's own list, so a write through it changes the catalogue.
IslandData* GameSession::GetIslandData(GameMenuCategoryType type) {
    auto& islands = Catalogue::World::CategoriesDatas();
    const auto found = std::ranges::find(islands, type, &IslandData::IslandType);
    return found == islands.end() ? nullptr : &*found;
}

}

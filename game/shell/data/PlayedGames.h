/*
 * Two records of play: which games and videos are no longer new, and how often each game was
 * finished. Both search plain vectors from the front and add an entry when none matches.
 */
#pragma once
#include "ContentTypes.h"
#include <boost/describe/class.hpp>

namespace KivoWorld::Data {

/// What has lost its new tag, the newest first.
class GameIsNewData {
public:
    std::vector<int> OldGameIDs;
    std::vector<std::string> OldVideoUrls;

    void NewToOldGame(MinigameType gameType) { Keep(OldGameIDs, int(gameType)); }
    bool IsOldGame(MinigameType gameType) const { return Has(OldGameIDs, int(gameType)); }
    void NewToOldVideo(const std::string& url) { Keep(OldVideoUrls, url); }
    bool IsOldVideo(const std::string& url) const { return Has(OldVideoUrls, url); }

private:
    static bool Has(const auto& all, const auto& one) { return std::ranges::find(all, one) != all.end(); }
    // What is already there keeps its place, so a second call changes nothing: 3, then 8, then 3
    // again gives {8, 3}.
    static void Keep(auto& all, const auto& one) { if (!Has(all, one)) all.insert(all.begin(), one); }

    BOOST_DESCRIBE_CLASS(GameIsNewData, (), (OldGameIDs, OldVideoUrls), (), ())
};

struct GamePlayed {
    int GameID = 0, PlayCount = 0;
    BOOST_DESCRIBE_CLASS(GamePlayed, (), (GameID, PlayCount), (), ())
};

/// How often each game was played to its end.
class GamesPlayedCounter {
public:
    std::vector<GamePlayed> PlayedGames;

    /// Null if it never was.
    GamePlayed* GetGamePlayed(MinigameType gameType) {
        const auto found = std::ranges::find(PlayedGames, int(gameType), &GamePlayed::GameID);
        // Points into the vector, so it holds only until another game is added.
        return found == PlayedGames.end() ? nullptr : &*found;
    }
    void IncreaseMinigamePlayedCount(MinigameType gameType) {
        // A game's first finish adds {id, 1}, its second raises that count to 2.
        if (GamePlayed* game = GetGamePlayed(gameType)) ++game->PlayCount;
        else PlayedGames.push_back({int(gameType), 1});
    }
    int GetPlayedCount(MinigameType gameType) {
        const GamePlayed* game = GetGamePlayed(gameType);
        return game ? game->PlayCount : 0;
    }

    BOOST_DESCRIBE_CLASS(GamesPlayedCounter, (), (PlayedGames), (), ())
};

}

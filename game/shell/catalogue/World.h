#pragma once
#include "AccessibleContent.h"
#include "engine/data/Dictionary.h"

/// In a namespace of its own, so that World means the engine's everywhere else.
namespace KivoWorld::Catalogue {

/// The catalogue as the game sees it, in its language.
class World {
public:
    /// The islands. Where the game does not speak Chinese, the island of Chinese films is gone for the whole run.
    static std::vector<Data::IslandData>& CategoriesDatas();
    /// Of all islands, one after the other; what stands on two comes twice.
    static const std::vector<Data::MinigameType>& CategoriesMinigameTypes();
    /// Where an item is and runs. False, an error, and an entry that says "coming soon" if no island has it.
    static bool TryFindMinigameEntry(Data::MinigameType minigameType, Data::MinigameEntry& entry);
    /// Throws if there is none.
    static Data::IslandData& GetSpecificCategoryData(GameMenuCategoryType islandType);

    /// Arguments for the sessions of an island; null if there are none.
    static const std::vector<std::string>* GetCategoriesArgs(const std::string& categoryName);
    static void SetCategoriesArgs(const std::string& islandName, std::vector<std::string> islandMinigamesArgs);

    /// Series of films by name.
    static Dictionary<std::string, TvEpisodes>& CategoriseVideoArgs();
    static Dictionary<std::string, TvEpisodes>& ChineseVideos();
    /// Adds a series in groups of five, each named after its first film.
    static void SetVideoArgs(const TvEpisodes& episode);
    /// One group. Needs a film.
    static void SetTvEpisodes(std::vector<VideoInfo> videos);
    /// Null, and an error, if there is none.
    static const TvEpisodes* GetVideoArgs(const std::string& videoName);
};

}

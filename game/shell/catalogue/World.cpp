/*
 * Loads the menu's islands and the film series from two JSON assets and answers questions about
 * them. The static methods share one Shelf, whose constructor does the loading. Finding an item
 * walks the islands in file order, while films are looked up by title in a dictionary that
 * SetVideoArgs fills in small groups. The references handed out point into the Shelf, so a change
 * made through one is seen by later callers.
 */
#include "World.h"
#include "engine/core/World.h"
#include "game/shell/data/JSONSerializer.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Catalogue {

using Data::IslandData, Data::MinigameType;

static constexpr char FileName[] = "texts/AccessibleContent.json", FILMS[] = "texts/Films.json";
static constexpr std::size_t EPISODES_OF_A_GROUP = 5;

/// What the catalogue keeps for this run.
struct Shelf {
    Data::AccessibleContent content;
    std::vector<MinigameType> minigameTypes;
    Dictionary<std::string, std::vector<std::string>> categoriseMinigamesArgs;
    Data::FilmCatalogue films;

    Shelf() {
        // UnserializeFile logs nothing when the file is missing, so the error that explains an
        // empty menu is written here.
        if (auto read = Core::Helpers::JSONSerializer::UnserializeFile<Data::AccessibleContent>(FileName)) content = std::move(*read);
        else Log::Error("there is no catalogue, so the menu has no islands", FileName);
        if (auto read = Core::Helpers::JSONSerializer::UnserializeFile<Data::FilmCatalogue>(FILMS)) films = std::move(*read);
        // The island has to go before the loop below gathers the types, or its items would still
        // be listed there.
        if (!Core::Localization::LanguageUtility::IsChinese())
            std::erase_if(content.Islands, [](const IslandData& island) { return island.IslandType == GameMenuCategoryType::ChineseVideos; });
        for (const IslandData& island : content.Islands)
            for (const Data::MinigameData& item : island.Minigames) minigameTypes.push_back(item.Type);
    }
};

std::vector<IslandData>& World::CategoriesDatas() { return The<Shelf>().content.Islands; }
const std::vector<MinigameType>& World::CategoriesMinigameTypes() { return The<Shelf>().minigameTypes; }
Dictionary<std::string, TvEpisodes>& World::CategoriseVideoArgs() { return The<Shelf>().films.Series; }
Dictionary<std::string, TvEpisodes>& World::ChineseVideos() { return The<Shelf>().films.ChineseSeries; }

bool World::TryFindMinigameEntry(MinigameType minigameType, Data::MinigameEntry& entry) {
    // Filled before the search, so a caller that gets false still finds the type it asked for, and
    // nothing the entry held before.
    entry = {};
    entry.Type = minigameType;
    entry.StageCategory = StageCategory::ComingSoon;
    for (const IslandData& island : CategoriesDatas())
        for (const Data::MinigameData& item : island.Minigames)
            if (item.Type == minigameType) {
                entry.Path = item.MinigamePath;
                // The first island wins: an item on Main and then on House gets Main.
                entry.MenuCategory = island.IslandType;
                entry.StageCategory = Data::MinigameTypeConstants::ConvertToStageCategory(minigameType);
                return true;
            }
    Log::Error("The minigame type " + ToText(minigameType) + " was not found on the Island Data!");
    return false;
}

IslandData& World::GetSpecificCategoryData(GameMenuCategoryType islandType) {
    const auto found = std::ranges::find(CategoriesDatas(), islandType, &IslandData::IslandType);
    if (found == CategoriesDatas().end()) throw std::out_of_range("no island " + ToText(islandType));
    return *found;
}

const std::vector<std::string>* World::GetCategoriesArgs(const std::string& categoryName) {
    const auto& all = The<Shelf>().categoriseMinigamesArgs;
    const auto found = all.find(categoryName);
    return found == all.end() ? nullptr : &found->second;
}

void World::SetCategoriesArgs(const std::string& islandName, std::vector<std::string> islandMinigamesArgs) {
    The<Shelf>().categoriseMinigamesArgs[islandName] = std::move(islandMinigamesArgs);
}

void World::SetVideoArgs(const TvEpisodes& episode) {
    const auto& all = episode.Episodes;
    // With 12 films the groups start at 0, 5 and 10 and hold 5, 5 and 2. No films means no round,
    // so SetTvEpisodes never gets an empty list from here.
    for (std::size_t at = 0; at < all.size(); at += EPISODES_OF_A_GROUP)
        SetTvEpisodes({all.begin() + std::ptrdiff_t(at), all.begin() + std::ptrdiff_t(std::min(at + EPISODES_OF_A_GROUP, all.size()))});
}

void World::SetTvEpisodes(std::vector<VideoInfo> videos) {
    TvEpisodes group;
    // All three are read before the films are moved away, since front() needs a list that still
    // holds them.
    group.Title = videos.front().Title;
    group.IconUrl = videos.front().IconUrl;
    group.Featured = videos.front().Featured;
    group.Episodes = std::move(videos);
    // The title is the key, so a later group whose first film has the same title replaces this
    // one.
    CategoriseVideoArgs()[group.Title] = group;
}

const TvEpisodes* World::GetVideoArgs(const std::string& videoName) {
    const auto found = CategoriseVideoArgs().find(videoName);
    if (found != CategoriseVideoArgs().end()) return &found->second;
    Log::Error("Dont find the video, name is " + videoName);
    return nullptr;
}

}

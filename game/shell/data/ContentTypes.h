#pragma once
#include "engine/data/Enum.h"
#include <string>
#include <vector>

/// Every item of content. The numbers stand in save files; the beginning of a name tells the item's kind.
#define MINIGAME_TYPES(TYPE) \
    TYPE(Unassigned, 0) TYPE(GameIcebreaker, 1) TYPE(GameTracingLetters, 2) TYPE(GameFindConnections, 3) TYPE(GameFindDifferences, 4) \
    TYPE(GameSwipeMaze, 5) TYPE(GameDumplingDash, 6) TYPE(GamePanFlute, 7) TYPE(GameTracingNumbers, 8) TYPE(GameColors, 9) \
    TYPE(GamePickCorrect, 10) TYPE(GameShapes, 11) TYPE(GamePuffyPinguin, 12) TYPE(MenuMatch, 13) TYPE(Tv, 14) TYPE(BookTemperature, 15) \
    TYPE(GameMemory, 16) TYPE(BookColors, 17) TYPE(BookLetters, 19) TYPE(BookNumbers, 20) TYPE(BookShapes, 21) TYPE(BookWeather, 22) \
    TYPE(BookDaysOfWeek, 23) TYPE(BookHappyAndSad, 24) TYPE(JobBakery, 25) TYPE(GameTangram, 26) TYPE(JobDoctor, 27) TYPE(GameBalance, 28) \
    TYPE(GameHideAndSeek, 29) TYPE(JobPizzeria, 30) TYPE(GameTrashSorting, 31) TYPE(GameTapBeats, 32) TYPE(JobBrushTeeth, 33) \
    TYPE(GameTidyUpRoom, 34) TYPE(MiniBook01, 35) TYPE(MiniBook02, 36) TYPE(JobGlacimo, 37) TYPE(MiniBook03, 38) TYPE(ComingSoon, 10000)

/// Where an item runs.
#define STAGE_CATEGORIES(STAGE) \
    STAGE(Unassigned, 0) STAGE(Games, 1) STAGE(Books, 2) STAGE(Tv, 3) STAGE(Jobs, 4) STAGE(TVMenu, 5) STAGE(MiniBook, 6) STAGE(ComingSoon, 100)

/// The islands of the menu.
#define MENU_CATEGORIES(ISLAND) \
    ISLAND(Unassigned, 0) ISLAND(Featured, 1) ISLAND(LifeSkills, 2) ISLAND(Main, 3) ISLAND(EmotionalLearning, 4) ISLAND(BrainTrainer, 5) \
    ISLAND(House, 6) ISLAND(ChineseVideos, 7)

namespace KivoWorld {

namespace House::Database::Base { struct JobOutfit; }

ENUM_TABLE(StageCategory, STAGE_CATEGORIES)
ENUM_TABLE(GameMenuCategoryType, MENU_CATEGORIES)

namespace Data {

ENUM_TABLE(MinigameType, MINIGAME_TYPES)

struct JobOutfitEntry;

/// What kind an item is. A number that is no member is of no kind.
struct MinigameTypeConstants {
    static constexpr std::string_view GAME_NAME = "Game", BOOK_NAME = "Book", JOB_NAME = "Job", MINI_BOOk_NAME = "MiniBook";

    static bool IsAMinigame(MinigameType type) { return NameOf(type).starts_with(GAME_NAME); }
    static bool IsAJob(MinigameType type) { return NameOf(type).starts_with(JOB_NAME); }
    static bool IsABook(MinigameType type) { return NameOf(type).starts_with(BOOK_NAME); }
    static bool IsAMiniBook(MinigameType type) { return NameOf(type).starts_with(MINI_BOOk_NAME); }
    static bool IsAVideo(MinigameType type) { return type == MinigameType::Tv; }
    static StageCategory ConvertToStageCategory(MinigameType type);
    /// All items of a kind, by number.
    static std::vector<MinigameType> AllMinigames() { return All(GAME_NAME); }
    static std::vector<MinigameType> AllJobs() { return All(JOB_NAME); }
    static std::vector<MinigameType> AllBooks() { return All(BOOK_NAME); }
    static std::vector<MinigameType> AllMiniBooks() { return All(MINI_BOOk_NAME); }
    /// As characters take it; include JobOutfitEntry.h.
    static JobOutfitEntry ConvertToJobOutfitEntry(const House::Database::Base::JobOutfit& outfit);

private:
    static std::vector<MinigameType> All(std::string_view prefix);
};

}
}

#pragma once
#include "engine/data/Enum.h"
#include <string>
#include <vector>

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

/// An item of content. Each has its name and number in assets/items; the beginning of the name tells its kind. Here stand only those that
/// code treats apart, and those of no kind, which catalogues and saved games may hold.
enum class MinigameType : int {
    Unassigned = 0, GameIcebreaker = 1, GameTracingLetters = 2, GameDumplingDash = 6, GameTracingNumbers = 8, GameColors = 9, GameShapes = 11,
    MenuMatch = 13, Tv = 14, GameTapBeats = 32, ComingSoon = 10000
};
BOOST_DESCRIBE_ENUM(MinigameType, Unassigned, GameIcebreaker, GameTracingLetters, GameDumplingDash, GameTracingNumbers, GameColors, GameShapes, MenuMatch, Tv,
    GameTapBeats, ComingSoon)
std::span<const EnumName> EnumTable(MinigameType);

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

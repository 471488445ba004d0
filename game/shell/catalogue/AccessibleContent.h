#pragma once
#include "engine/core/Math.h"
#include "engine/data/Dictionary.h"
#include "game/shell/databases/UnlockableDatabase.h"

namespace KivoWorld {

/// A film.
struct VideoInfo {
    std::string IconUrl, VideoUrl;                  ///< the second also names it among those that were seen
    bool Featured = false;
    std::string Title, TitleEn;
    BOOST_DESCRIBE_CLASS(VideoInfo, (), (IconUrl, VideoUrl, Featured, Title, TitleEn), (), ())
};

/// Which film a session plays: its argument text.
struct VideoArgs {
    std::string VideoUrl, Title;
    BOOST_DESCRIBE_CLASS(VideoArgs, (), (VideoUrl, Title), (), ())
};

/// A series of films.
struct TvEpisodes {
    std::string Title, Description, IconUrl;
    bool Featured = false, ComingSoon = false;
    std::vector<VideoInfo> Episodes;
    BOOST_DESCRIBE_CLASS(TvEpisodes, (), (Title, Description, IconUrl, Featured, ComingSoon, Episodes), (), ())
};

namespace Data {

struct IEntry { virtual ~IEntry() = default; };

/// Where a child found an item.
enum class MinigameEntryType { Unassigned, Menu, Dialogue };
BOOST_DESCRIBE_ENUM(MinigameEntryType, Unassigned, Menu, Dialogue)

/// An item of the menu, on its way to where it runs.
struct MinigameEntry : IEntry {
    MinigameType Type{};
    KivoWorld::StageCategory StageCategory{};
    GameMenuCategoryType MenuCategory{};
    std::string Path;                               ///< of its template
    std::string SessionArgs;
    std::string MinigameName;
    BOOST_DESCRIBE_CLASS(MinigameEntry, (), (Type, StageCategory, MenuCategory, Path, SessionArgs, MinigameName), (), ())
};

/// An item of the catalogue.
struct MinigameData {
    std::string MinigamePath;                       ///< of its template
    MinigameType Type{};
    House::Database::Base::Unlockable::LockState Lock{};    ///< the menu writes here what the child has unlocked
    std::optional<KivoWorld::VideoInfo> VideoInfo;
    BOOST_DESCRIBE_CLASS(MinigameData, (), (MinigamePath, Type, Lock, VideoInfo), (), ())
};

struct IslandData {
    GameMenuCategoryType IslandType{};
    Vec3 BackgroundColor{0};
    std::vector<MinigameData> Minigames;
    Vec3 BackgroundShapeColor{0};
    std::vector<std::string> BackgroundShapePaths;
    BOOST_DESCRIBE_CLASS(IslandData, (), (IslandType, BackgroundColor, Minigames, BackgroundShapeColor, BackgroundShapePaths), (), ())
};

/// The series of films by name, those for the island of Chinese films apart: the text resource "Films". Titles are keys of the texts.
struct FilmCatalogue {
    Dictionary<std::string, TvEpisodes> Series, ChineseSeries;
    BOOST_DESCRIBE_CLASS(FilmCatalogue, (), (Series, ChineseSeries), (), ())
};

/// The catalogue of the menu: the text resource of this name. An item that stands on several islands belongs to the first.
struct AccessibleContent {
    std::vector<IslandData> Islands;
    BOOST_DESCRIBE_CLASS(AccessibleContent, (), (Islands), (), ())
};

}
}

/*
 * Builds the table of item names and numbers from the asset files and the enum, and sorts items
 * into kinds by it. ItemNumbers does the reading and EnumTable hands out its list. Apart from Tv,
 * which is known by its value, a kind is told by how the name begins.
 */
#include "ContentTypes.h"
#include "JobOutfitEntry.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Data {

/// The items by number, as their files tell it, and those that code knows.
struct ItemNumbers {
    ItemNumbers() {
        for (const std::string& file : World::Get().resources.List("items", ".json")) try {
            ReadFile(file, [&](const Value& item) { if (const auto number = item.Get("number")) numbers[std::filesystem::path(file).stem()] = int(number->Whole()); });
        } catch (const DataError& fault) {
            if (Faults::AreNoted()) throw;
            Log::Error(fault.what());                       // it costs that item alone
        }
        // emplace leaves a name that a file has already given, so the file's number wins over the
        // enum's.
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<MinigameType>>([&](auto known) { numbers.emplace(known.name, int(known.value)); });
        for (const auto& [name, number] : numbers) all.push_back({name, number});
        // The map is ordered by name; All relies on this sort to list items by number.
        std::ranges::sort(all, {}, &EnumName::value);
    }
    std::map<std::string, int> numbers;
    std::vector<EnumName> all;
};

std::span<const EnumName> EnumTable(MinigameType) { return The<ItemNumbers>().all; }

StageCategory MinigameTypeConstants::ConvertToStageCategory(MinigameType type) {
    // MiniBook does not begin with Book, so no name passes both tests. MenuMatch passes none and
    // ends as ComingSoon.
    if (IsAMinigame(type)) return StageCategory::Games;
    if (IsAJob(type)) return StageCategory::Jobs;
    if (IsABook(type)) return StageCategory::Books;
    if (IsAMiniBook(type)) return StageCategory::MiniBook;
    return IsAVideo(type) ? StageCategory::Tv : StageCategory::ComingSoon;
}

std::vector<MinigameType> MinigameTypeConstants::All(std::string_view prefix) {
    std::vector<MinigameType> all;
    for (const EnumName& one : NamesOf<MinigameType>())
        if (one.name.starts_with(prefix)) all.push_back(MinigameType(one.value));
    return all;
}

JobOutfitEntry MinigameTypeConstants::ConvertToJobOutfitEntry(const House::Database::Base::JobOutfit& outfit) {
    return {outfit.ActorID, outfit.HatVectorGraph, outfit.ClothTexturePath, outfit.ClothVectorGraph};
}

}

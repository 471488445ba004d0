#include "ContentTypes.h"
#include "JobOutfitEntry.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Data {

/// The items by number, as the menu's maker has written them down; without that file those that code knows.
struct ItemNumbers {
    ItemNumbers() {
        const char* const file = "data/item_numbers.json";
        if (World::Get().resources.Has(file)) ReadFile(file, [&](const Value& value) { Read(value, numbers); });
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<MinigameType>>([&](auto known) { numbers.emplace(known.name, int(known.value)); });
        for (const auto& [name, number] : numbers) all.push_back({name, number});
        std::ranges::sort(all, {}, &EnumName::value);
    }
    std::map<std::string, int> numbers;
    std::vector<EnumName> all;
};

std::span<const EnumName> EnumTable(MinigameType) { return The<ItemNumbers>().all; }

StageCategory MinigameTypeConstants::ConvertToStageCategory(MinigameType type) {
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

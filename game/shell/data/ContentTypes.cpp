#include "ContentTypes.h"
#include "JobOutfitEntry.h"

namespace KivoWorld::Data {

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

/*
 * Finds the look of a colour in configured data and lists the ids to paint with.
 */
#include "ColorId.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

ASSET(ColorsConfigManager);

Color ColorsConfigManager::GetRealColorById(ColorId colorId) const {
    const auto found = std::ranges::find(_colorDatas, colorId, &ColorData::ColorId);
    return found == _colorDatas.end() ? Color() : found->RealColor;
}

std::vector<ColorId> ColorsConfigManager::GetAllColors() {
    std::vector<ColorId> all;
    // Counts from 0 to 6, so Red to Pink must stay consecutive; All and Unassigned lie beyond.
    for (int id = int(ColorId::Red); id <= int(ColorId::Pink); ++id) all.push_back(ColorId(id));
    return all;
}

}

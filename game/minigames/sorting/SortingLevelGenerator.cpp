/*
 * Draws one number at random from each of three lists into the parameters of a level; an empty
 * list gives 0 instead of picking from nothing.
 */
#include "SortingLevelGenerator.h"
#include "engine/data/Describe.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Playables::CategoryGames::TrashSorting {

BASE(SortingLevelGenerator);

void SortingLevelGenerator::Draw(SortingLevelParameters& parameters) const {
    const auto oneOf = [](const std::vector<int>& numbers) { return numbers.empty() ? 0 : Core::Helpers::Extensions::ListExtensions::RandomEntry(numbers); };
    parameters.TrashTypeNum = oneOf(TrashTypeNums);
    parameters.MovingTrashNum = oneOf(MovingTrashNums);
    parameters.TrashNum = oneOf(TrashNums);
    parameters.NeedHelper = NeedHelper;
}

}

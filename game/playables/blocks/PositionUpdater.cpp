/*
 * Puts the objects of a level in place, with ApplyPositions as the entry to each layout. The base
 * class draws a spot from the pool for each object, and a drawn spot leaves the pool. Two variants
 * count the active objects, pick a row for that number and pass it to Place; another hands its
 * rows to a group.
 */
#include "PositionUpdater.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokableGroup.h"
#include "game/core/helpers/ListExtensions.h"

namespace KivoWorld::Playables {

using namespace Core::Helpers::Extensions;

COMPONENT(PositionPool);
COMPONENT(PositionUpdater);
COMPONENT(PositionUpdaterByCount);
COMPONENT(PositionUpdaterByInvokableGroup);
COMPONENT(RandomPositionUpdaterByCount);

Vec3 PositionPool::GetARandomPosition() {
    if (Positions.empty()) {
        Log::Error("no spots left to draw", Object().Path());
        return Object().WorldPosition();
    }
    const auto drawn = Positions.begin() + ListExtensions::RandomInt(int(Positions.size()));
    // Read before the erase, which invalidates the iterator.
    const Vec3 place = (*drawn)->WorldPosition();
    Positions.erase(drawn);
    return place;
}

void PositionUpdater::ApplyPositions() {
    for (const auto& object : Objects) object->SetWorldPosition(Positions->GetARandomPosition());
}

int PositionUpdater::CountActive() const {
    return int(std::ranges::count_if(Objects, [](const auto& object) { return object->IsActiveItself(); }));
}

void PositionUpdater::Place(const std::vector<Vec3>& places, int count, bool useLocalPosition) const {
    // The count comes from the active objects but the places go to the front of the list, so
    // active ones have to stand first: of off, on, on the first two are placed.
    for (std::size_t i = 0; i < std::min(std::size_t(count), places.size()); ++i)
        if (useLocalPosition) Objects[i]->position = places[i];
        else Objects[i]->SetWorldPosition(places[i]);
}

void PositionUpdaterByCount::ApplyPositions() {
    const int count = CountActive();
    // The count is the index, so row 0 is for no objects and four rows serve up to three.
    if (count < int(_levelRows.size())) Place(_levelRows[std::size_t(count)].Row, count, _useLocalPosition);
    else Log::Error("no row of places for " + std::to_string(count) + " objects", Object().Path());
}

void PositionUpdaterByInvokableGroup::ApplyPositions() { _invokableGroup->ResetDestinationPositions(_levelRows); }

void RandomPositionUpdaterByCount::ApplyPositions() {
    const int count = CountActive();
    const auto row = std::ranges::find(_positionData, std::size_t(count), [](const auto& one) { return one.RandomSelection.size(); });
    if (row == _positionData.end()) return Log::Error(Object().name + "is setup incorrectly", Object().Path());
    if (_shufflePositions) ListExtensions::Shuffle(row->RandomSelection);
    Place(row->RandomSelection, count, _useLocalPosition);
}

}

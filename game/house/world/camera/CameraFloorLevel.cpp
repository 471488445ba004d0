/*
 * Answers which floor a height belongs to and where on it a point lies. One container holds the
 * floors in a list, and the index in that list is the floor's number; the first container
 * registers itself, and the static calls find it there. The camera takes the neighbours of its
 * floor from here, for its bounds and its floor changes.
 */
#include "CameraFloorLevel.h"
#include "engine/data/Describe.h"

namespace KivoWorld::House {

COMPONENT(CameraFloorLevel);
COMPONENT(CameraFloorLevelContainer, -10);          // before those who ask where they stand

bool CameraFloorLevel::IsWorldPositionInVerticalFloorBounds(Vec3 worldPosition, float& sqrDistanceToFloor) const {
    const Box bounds = _floorCollider->Bounds();
    // Signed way to the floor: with bounds from 0 to 10, a height of 12 gives 2 and squared 4, a
    // height of 7 gives 0.
    const float away = worldPosition.y - std::clamp(worldPosition.y, bounds.from.y, bounds.to.y);
    sqrDistanceToFloor = away * away;
    return away == 0;
}

Vec2 CameraFloorLevel::WorldToFloorportPoint(Vec3 worldPosition) const {
    const Box bounds = _floorCollider->Bounds();
    // Not clamped, so points beyond the floor give values below 0 or above 1.
    return (Vec2(worldPosition) - bounds.from) / bounds.Size();
}

void CameraFloorLevelContainer::OnCreate() {
    // A second container removes its own object and leaves the first one registered.
    if (const auto first = Present<CameraFloorLevelContainer>::Get(); first && first != Ref(this)) return Object().Destroy();
    Present<CameraFloorLevelContainer>::Is(*this);
}

CameraFloorLevelContainer& CameraFloorLevelContainer::Instance() {
    const auto container = Present<CameraFloorLevelContainer>::Get();
    if (!container) throw std::logic_error("CameraFloorLevelContainer is not instantiated yet!");
    return *container;
}

float CameraFloorLevelContainer::DistanceBetweenFloors() {
    const auto& floors = Instance()._floorLevels;
    // Measures the gap between the first two floors; -1 means there is none to measure.
    return floors.size() < 2 ? -1 : std::abs(floors[1]->Object().WorldPosition().y - floors[0]->Object().WorldPosition().y);
}

Vec3 CameraFloorLevelContainer::GetFloorCenter(int floor) {
    Ref<CameraFloorLevel> found;
    if (!Instance().TryGetFloor(floor, found)) throw std::logic_error("Trying to get the floor center of an inexistent floor!");
    return Vec3(found->FloorCollider().Bounds().Middle(), 0);
}

bool CameraFloorLevelContainer::GetFloorLevelNeighbour(Ref<CameraFloorLevel>& neighbour, const CameraFloorLevel& current, bool isNext) const {
    const auto at = std::ranges::find(_floorLevels, &current, &Ref<CameraFloorLevel>::Get);
    const int index = at == _floorLevels.end() ? -1 : int(at - _floorLevels.begin());
    // With three floors, next from index 2 is clamped back to 2: the neighbour is the current
    // floor and the answer false. A floor that isn't in the list has index -1, so both directions
    // lead to floor 0 and true.
    const int next = std::clamp(isNext ? index + 1 : index - 1, 0, int(_floorLevels.size()) - 1);
    neighbour = _floorLevels[std::size_t(next)];
    return next != index;
}

Vec2 CameraFloorLevelContainer::WorldToClosestFloorportPoint(Vec3 worldPosition) const {
    Ref<CameraFloorLevel> closest;
    float least = std::numeric_limits<float>::max();
    for (const auto& floor : _floorLevels) {
        float away = 0;
        if (floor->IsWorldPositionInVerticalFloorBounds(worldPosition, away)) return floor->WorldToFloorportPoint(worldPosition);
        if (away < least) {
            least = away;
            closest = floor;
        }
    }
    if (!closest) return Vec2(0);
    Log::Warning("Position " + Writer::ToText(worldPosition.x) + " " + Writer::ToText(worldPosition.y) + " is out of bounds of any existing floor level. "
                 "Calculating floorportPoint for the closest floor level " + closest->Object().name + ".", Object().Path());
    return closest->WorldToFloorportPoint(worldPosition);
}

bool CameraFloorLevelContainer::TryGetFloor(int index, Ref<CameraFloorLevel>& floor) const {
    if (index < 0 || index >= int(_floorLevels.size())) return false;
    floor = _floorLevels[std::size_t(index)];
    return bool(floor);
}

int CameraFloorLevelContainer::GetNearestLevelIndex(Vec3 position) const {
    const auto away = [&](const auto& floor) { return std::abs(position.y - floor->Object().WorldPosition().y); };
    // Between two equally near floors the first in the list wins.
    const auto nearest = std::ranges::min_element(_floorLevels, {}, away);
    return nearest == _floorLevels.end() ? 0 : int(nearest - _floorLevels.begin());
}

}

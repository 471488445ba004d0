/*
 * Adds another object's movement since the last frame to its own place, so the distance between
 * them is kept.
 */
#include "PositionFollower.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables {

COMPONENT(PositionFollower);

void PositionFollower::OnUpdate() {
    const std::int64_t frame = World::Get().time.frame, last = std::exchange(previousFrame, frame);
    const Vec3 place = _toFollow->WorldPosition();
    const Vec3 move = place - std::exchange(previousPosition, place);
    // Both previous values are stored by now: going from frame 10 to 15 drops that jump, and frame
    // 16 follows again.
    if (frame != last + 1) return;
    const auto along = [&](Axis axis) { return float((int(_followIn) & int(axis)) != 0); };
    Object().SetWorldPosition(Object().WorldPosition() + move * Vec3(along(Axis::X), along(Axis::Y), along(Axis::Z)));
}

}

#include "OneFinger.h"
#include "engine/canvas/Fingers.h"

COMPONENT(OneFinger);

static constexpr double DOUBLE_TAP = 0.25;              // seconds

void OneFinger::OnEnable() {
    _seenSince = World::Get().time.real;
    The<Fingers>().touched.Add(this, &OneFinger::Hush);
}

void OneFinger::OnDisable() { The<Fingers>().touched.Remove(this, &OneFinger::Hush); }

void OneFinger::Hush(Touch& touch) {
    const auto rests = [&](const Touch& other) { return other.finger != touch.finger && other.phase != TouchPhase::Ended && other.phase != TouchPhase::Canceled; };
    if (World::Get().time.real - _seenSince < DOUBLE_TAP || std::ranges::any_of(The<Fingers>().Touches(), rests)) touch.Hush();
}

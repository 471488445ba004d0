/*
 * Moves the object along its spline by a share from 0 to 1: OnUpdate turns the speed in units into
 * a step of that share, and SetShare places and turns the object. A share below 0 means that it
 * has not been placed yet.
 */
#include "SplineFollower.h"
#include "engine/data/Describe.h"

COMPONENT(SplineFollower);

void SplineFollower::OnStart() {
    if (spline && _share < 0) Restart();
}

void SplineFollower::SetShare(double share) {
    _share = std::clamp(share, 0.0, 1.0);
    Object().SetWorldPosition(spline->At(_share));
    if (!turns) return;
    const Vec3 way = spline->Direction(_share) * (speed < 0 ? -1.0f : 1.0f);
    Object().SetWorldRotation(ToQuat(glm::degrees(std::atan2(way.y, way.x))));
}

void SplineFollower::OnUpdate() {
    if (!follows || !spline || speed == 0) return;
    if (_share < 0) return Restart();               // the path has just come
    const double end = speed < 0 ? from : to, begin = speed < 0 ? to : from;
    if (_share == end && !loops) return;
    const double length = spline->Length(), step = length > 0 ? World::Get().time.delta * speed / length : 0;
    double share = _share + step;
    const bool isThere = speed < 0 ? share <= end + World::MOMENT : share >= end - World::MOMENT;
    // With from 0.2 and to 0.8, a share of 0.85 wraps to 0.25; backwards, 0.15 wraps to 0.75.
    if (isThere) share = loops && from < to ? begin + std::fmod(share - end, to - from) : end;
    SetShare(share);
    if (isThere) arrived();
}

/*
 * Lays the stretch when enabled or told to, later only if an end differs from those last shown.
 */
#include "SplineUser.h"
#include "engine/data/Describe.h"

COMPONENT(SplineUser);

const Spline& SplineUser::Path() const { return spline ? *spline : *Get<Spline>(); }

void SplineUser::Rebuild() {
    _shownFrom = from;
    _shownTo = to;
    Lay();
}

void SplineUser::OnLateUpdate() {
    if (from != _shownFrom || to != _shownTo) Rebuild();
}

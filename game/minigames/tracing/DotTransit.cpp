/*
 * Copies a template dot several times, spreads the copies over a stretch of a spline and lets them
 * loop there, each setting its own opacity from its place. Apart from that, DotSequence hides its
 * drawings and reveals them one by one.
 */
#include "DotTransit.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::Tracing {

COMPONENT(DotTransit);
COMPONENT(DotFollower);
COMPONENT(DotSequence);

void DotTransit::Setup(float startPercentage, float endPercentage) {
    _startPercent = startPercentage / 100;
    _endPercent = endPercentage / 100;
    SpawnDots();
}

void DotTransit::SpawnDots() {
    for (int i = 0; i < _dotCount; ++i) {
        const auto dot = _dotObject->Instantiate(&Object(), [&](SceneObject& dot) { dot.name = "Dot_" + std::to_string(i); })->Get<DotFollower>();
        dot->Initialize();
        dot->Setup(*_splineComputer, i, _dotCount, _startPercent, _endPercent);
    }
}

void DotFollower::Initialize() {
    if (!BeginInitialize()) return;
    _follower = Get<SplineFollower>();
    _renderer = Get<Sprite>();
}

void DotFollower::Setup(Spline& spline, int index, int count, float startPercent, float endPercent) {
    _follower->spline = spline;
    _follower->from = startPercent;
    _follower->to = endPercent;
    _follower->loops = true;
    // Three dots from 0.2 to 0.8 start at 0.2, 0.4 and 0.6. None starts at the end, because a
    // looping dot there would coincide with the first.
    _follower->SetShare(startPercent + (endPercent - startPercent) * float(index) / float(count));
    // Sets the opacity at once, so that the dot does not show undimmed before its first update.
    OnUpdate();
}

void DotFollower::OnUpdate() {
    if (!_follower) return;
    const float way = std::clamp(float((_follower->Share() - _follower->from) / (_follower->to - _follower->from)), 0.0f, 1.0f);
    // With the default limits, a dot at 0.15 or 0.85 of its stretch is half opaque. The stretch
    // must not be empty, as its length is the divisor above.
    _renderer->color.a = std::min({1.0f, way / _opaqueNormalizedMin, (1 - way) / (1 - _opaqueNormalizedMax)});
}

void DotSequence::OnEnable() {
    _childs = Object().GetAllBelow<Drawable>();
    for (const auto& one : _childs) one->SetEnabled(false);
    Start(ShowChilds());
}

Routine DotSequence::ShowChilds() {
    AWAIT(NextFrame());
    for (const auto& one : _childs) {
        one->SetEnabled(true);
        AWAIT(Seconds(Delay));
    }
}

}

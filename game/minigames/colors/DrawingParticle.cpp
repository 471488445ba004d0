/*
 * Lets ink splash while the object moves, judged by how far its place in the world has changed
 * since the last frame.
 */
#include "DrawingParticle.h"
#include "engine/core/World.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

COMPONENT(DrawingParticle);

static constexpr double LINGERS = 0.5;                      // seconds

void DrawingParticle::Activate() {
    _activated = true;
    _lastPosition = Object().WorldPosition();
}

void DrawingParticle::Deactivate() {
    _activated = false;
    _stop.Cancel();
    _particle->Stop();
}

void DrawingParticle::OnUpdate() {
    const float passed = float(World::Get().time.delta);
    if (!_activated || passed <= 0) return;
    const Vec3 way = Object().WorldPosition() - std::exchange(_lastPosition, Object().WorldPosition());
    // With 1 and a frame of 0.01 s, a way longer than 0.1 is fast enough.
    if (dot(way, way) / passed > _minimalSpeed) {
        // A waiting stop is called off, so a short pause doesn't break the splash.
        _stop.Cancel();
        if (!_particle->IsPlaying()) _particle->Play();
    } else if (_particle->IsPlaying() && !_stop.IsWaiting()) _stop = After(LINGERS, this, [this] { _particle->Stop(); });
}

}

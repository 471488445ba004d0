/*
 * Starts particles from a tap or an action. A tap goes to a controller, which sees to its own
 * copy, and listeners hear of it after that; the action keeps one copy of its template itself.
 */
#include "EffectPlayers.h"
#include "engine/data/Describe.h"

namespace KivoWorld::Presentation {

COMPONENT(EffectPlayOnClick);
COMPONENT(EffectTriggerEnable);
COMPONENT(ParticlePlayer);

void EffectPlayOnClick::OnCreate() {
    if (!_effectController) _effectController = Get<EffectController>();
    if (!_raycastReceiver) _raycastReceiver = Get<KivRaycastReceiver>();
    _raycastReceiver->OnTouchAndRelease.Add(this, &EffectPlayOnClick::RaycastReceiver_OnTouchAndRelease);
}

void EffectPlayOnClick::RaycastReceiver_OnTouchAndRelease(KivRaycastHit) {
    _effectController->Play();
    onClicked();
}

void ParticlePlayer::InvokeAction() {
    if (!_cache || _cache->IsEnding()) {
        _cache = _particleSystem->Object().Instantiate()->Get<Particles>();
        _cache->Object().SetWorldPosition(_location->WorldPosition());
        if (_color != Color{0, 0, 0, 0}) {
            _cache->color = _color;
            // Without its second colour a system of two colours shows the given one alone.
            _cache->otherColor.reset();
        }
    }
    if (!_cache->playsAtOnce) _cache->Play();
}

void ParticlePlayer::Stop() {
    if (_cache) _cache->Stop();
}

}

/*
 * Plays particle effects on a copy of a template, made when first needed and used again until it
 * is ending. A play fires the triggers, sees to the copy, tints it and then starts the particles,
 * now or after a wait. Copy, list of systems and wait belong together: a change of template clears
 * all three, so the next play starts afresh.
 */
#include "EffectController.h"
#include "engine/data/Describe.h"
#include "game/actions/InvokeExtensions.h"

namespace KivoWorld::Presentation {

BASE(EffectTrigger);
COMPONENT(EffectController);

static constexpr float AT_ONCE = 0.05f;                     // seconds: shorter delays are none

void EffectController::OnCreate() {
    if (_playOnAwake) Play();
}

void EffectController::OnDestroy() {
    if (NewEffectInstance) NewEffectInstance->Destroy();
}

void EffectController::Play(float delay) {
    if (!_optionalTriggers) _optionalTriggers = Object().GetAll<EffectTrigger>();
    // Triggers fire now, even if the particles are to wait.
    for (const auto& trigger : *_optionalTriggers)
        if (trigger) trigger->TriggerMe();
    CreatEffectInstance();
    if (_color != NO_COLOR) Tint(_color, _secondColor);
    // Needed before an immediate play too, or an earlier wait would still run out and play the
    // effect a second time.
    _currentInvoke.Stop();
    // The sign of the delay does not count: 0.03 plays at once, while 2 and -2 both wait two
    // seconds.
    if (std::abs(delay) < AT_ONCE) PlayEffect();
    else _currentInvoke = Playables::InvokeExtensions::Invoke(*this, [this] { PlayEffect(); }, std::abs(delay));
}

void EffectController::Play(Layer layer, float delay) {
    Play(delay);
    // Comes after the play, since before it there may be no copy to set the layer of.
    SetLayer(layer);
}

void EffectController::Play(Color tintColor, float delay) {
    Play(delay);
    SetColor(tintColor);
}

void EffectController::Play(Ref<EffectData> effectData, float delay) {
    SetEffectPrefab(effectData);
    Play(delay);
}

void EffectController::PlayEffect() {
    for (const auto& system : _fx.Particles)
        if (system) system->Play();
}

void EffectController::Stop() {
    for (const auto& system : _fx.Particles)
        if (system) system->Stop();
}

bool EffectController::IsPlaying() const {
    return !_fx.Particles.empty() && _fx.Particles[0] && _fx.Particles[0]->IsPlaying();
}

const Fx& EffectController::Effect() {
    CreatEffectInstance();
    return _fx;
}

void EffectController::SetEffectPrefab(Ref<EffectData> effectData) {
    Stop();
    _currentInvoke.Stop();
    if (NewEffectInstance) NewEffectInstance->Destroy();
    NewEffectInstance = nullptr;
    // Forgets the systems of the destroyed copy, which Stop and Tint would otherwise still go
    // through.
    _fx = {};
    _fxPrefab = effectData;
}

void EffectController::CreatEffectInstance() {
    if (!_fxPrefab || (NewEffectInstance && !NewEffectInstance->IsEnding())) return;
    NewEffectInstance = _fxPrefab->Object().Instantiate(_parentToAttachPoint ? _attachPoint.Get() : nullptr);
    // A child sits on the attach point and moves with it; a free copy only takes over its place
    // once.
    if (_parentToAttachPoint) NewEffectInstance->position = Vec3(0);
    else if (_attachPoint) NewEffectInstance->SetWorldPosition(_attachPoint->WorldPosition());
    if (_resetRotation) NewEffectInstance->rotation = Angles();
    if (_resetScale) NewEffectInstance->scale = Scale();
    _fx = NewEffectInstance->Get<EffectData>()->GetFxData();
    // The order is reckoned only here, so a later change in the other drawing counts from the next
    // copy on.
    UpdateRenderOrder();
}

void EffectController::UpdateRenderOrder() {
    const auto place = [&](Drawable& drawing) {
        if (_sortingMode == EffectSortingMode::Static) return;
        const bool isFree = _sortingMode == EffectSortingMode::BasedOnValue;
        drawing.layer = isFree ? _sortingLayer : _renderer->layer;
        drawing.order = isFree ? _sortingOrder : _renderer->order + _sortingOrderOffset;
    };
    for (const auto& system : _fx.Particles) {
        place(*system);
        for (const auto* others : {&system->atBirth, &system->atEnd})
            for (const auto& other : *others)
                if (other) place(*other);
    }
}

void EffectController::Tint(Color first, Color second) {
    for (const auto& system : _fx.Particles) {
        if (!system) continue;
        system->color = first;
        if (system->otherColor && second != NO_COLOR) system->otherColor = second;
    }
}

void EffectController::SetLayer(Layer layer) {
    for (const auto& system : _fx.Particles)
        if (system) system->Object().layer = layer;
}

}

/*
 * Brings in the thing that a word names and takes the snow off it. One component grows the thing,
 * then shakes it while its snow fades, and calls back at the end. The other drives a snow texture
 * through material values, one step of progress at a time, and can move flakes down along with it.
 * Running tweens are kept in fields so that they can be killed.
 */
#include "TracingLettersEntity.h"
#include "engine/data/Describe.h"
#include "game/presentation/effects/EffectController.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::TracingLetters {

using Presentation::SoundManagerGame;

COMPONENT(TracingLettersEntity);
COMPONENT(Dissolve);

static constexpr int JOLTS = 35;
static constexpr float JOLT = 0.2f, RANDOMNESS = 90;        // units, degrees
static constexpr float STEP = 0.75f;                        // seconds

void TracingLettersEntity::Play(std::function<void()> callback) {
    _soundId = SoundManagerGame::PlaySfx(_disableSound, Object());
    // The callback is passed on through the growth and runs only when the shake is over.
    _scaleTween = To<Vec3>(Object(), Object().scale, Vec3(1), SCALE_UP_DURATION).Ease(Ease::OutBounce).OnDone([this, callback] { ShakeOff(callback); });
}

void TracingLettersEntity::ShakeOff(std::function<void()> callback) {
    _effectController->Play();
    // Lasts as long as the shake, so the snow is gone when the thing comes to rest.
    FadeOut(0, SHAKE_DURATION);
    _quickShake = Shake(Object(), Object().position, {JOLT, 0, 0}, SHAKE_DURATION, JOLTS, RANDOMNESS).Ease(Ease::OutBounce).OnDone([this, callback] {
        SoundManagerGame::StopSfx(std::exchange(_soundId, -1));
        if (callback) callback();
    });
}

void TracingLettersEntity::FadeOut(float targetAlpha, float duration) {
    _fadeTween.Kill();
    _fadeTween = To(*_snow, _snow->color.a, targetAlpha, duration);
}

void TracingLettersEntity::OnDestroy() {
    // The callbacks of these tweens use this component, so they must not outlive it.
    for (const Tween& tween : {_fadeTween, _scaleTween, _quickShake}) tween.Kill();
}

// Snow

void Dissolve::Initialize() {
    if (!BeginInitialize()) return;
    if (_effect) _effect->Stop();
    _drawing->material.Set("_SnowTex", _snowTexture);
    SetDissolve(0);
}

void Dissolve::SetDissolve(float progress, std::function<void()> callback) {
    _tween.Kill();
    MaterialUse& material = _drawing->material;
    // Back to 0 before the new progress is set; the tween then carries the factor to 1 within the
    // step.
    material.Set("_DissolveFactor", 0.0f);
    material.Set("_DissolveProgress", progress);
    material.Set("_DissolveRim", progress > 0 ? _rimWidth : 0.0f);
    // Progress 0 is a plain reset: no tween starts, and the callback is not called.
    if (progress <= 0) return;
    _tween = To<float>(*this, 0, 1, STEP, [this](float factor) { _drawing->material.Set("_DissolveFactor", factor); }).Ease(Ease::Linear).OnDone(std::move(callback));
}

void Dissolve::SetEffectPos(float progress) {
    static constexpr float PLAYS_TO = 0.85f, STOPS_FROM = 0.6f, FROM = 0.05f, TO = 0.2f;
    _effectTween.Kill();
    if (progress <= PLAYS_TO) _effect->Play();
    const Box area = _bounds->Bounds();
    // Share 0 is area.to.y and share 1 area.from.y. Progress 0.5 moves the flakes from 0.55 to
    // 0.7; at 0.9 the target of 1.1 is held at 1.
    const auto height = [&](float share) { return Blend(area.to.y, area.from.y, std::clamp(share, 0.0f, 1.0f)); };
    SceneObject& flakes = _effect->Object();
    Vec3 place = flakes.WorldPosition();
    place.y = height(progress + FROM);
    flakes.SetWorldPosition(place);
    place.y = height(progress + TO);
    // Progress 0.5 leaves the effect playing for the next step, while 0.7 starts it and stops it
    // on arrival.
    _effectTween = MoveTo(flakes, place, STEP).Ease(Ease::Linear).OnDone([this, progress] { if (progress >= STOPS_FROM) _effect->Stop(); });
}

void Dissolve::TryKillTween() {
    _tween.Kill();
    _effectTween.Kill();
}

}

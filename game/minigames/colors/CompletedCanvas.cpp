/*
 * Builds the finished picture and lets it pop up with particles and sound. Initialize notes the
 * full size and hides the object; SayHi adds the sprites, hides the painted regions and grows the
 * object from nothing to that size. The effect must be set before SayHi, which reads it.
 */
#include "CompletedCanvas.h"
#include "SubCanvas.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using Presentation::SoundManagerGame;

COMPONENT(CompletedCanvas);

static constexpr const char* FINAL_SOUND = "S_Colors_Finale";
static constexpr double VOICE_AFTER = 0.8;                  // seconds

void CompletedCanvas::Initialize() {
    // Noted before SayHi sets the scale to zero, as the growth ends at this value.
    _originalSize = Object().scale;
    Hide();
}

void CompletedCanvas::SayHi(const std::vector<Ref<SubCanvas>>& regions, SceneObject& lines) {
    const auto add = [&](const std::string& name, const std::string& art, const Sprite& like, Color color) {
        const auto part = World::Get().MakeObject(Object(), name).Add<Sprite>();
        part->art = art;
        part->origin = like.origin;
        part->color = color;
    };
    // A final asset becomes a single part, placed by the origin of the first region. Otherwise
    // each region gives a part in its right colour.
    if (!_finalAsset.empty() && !regions.empty()) add("Final", _finalAsset, regions.front()->Drawing(), Color());
    else for (const auto& region : regions) add(region->Object().name, region->Drawing().art, region->Drawing(), region->RightColor());
    for (const auto& region : regions) region->Object().SetActive(false);
    if (!regions.empty()) {
        // Below this object the lines appear and grow together with the parts.
        if (_finalAsset.empty()) lines.SetParent(Object());
        Object().SetActive(true);
        Object().scale = Vec3(0);
        _tween.Kill();
        _tween = To<Vec3>(Object(), Object().scale, _originalSize, _drawFinishedEffect.Duration).Ease(_drawFinishedEffect.EaseEffect);
    }
    // Made once and kept, so a later greeting plays the same particles again.
    if (!_particleSystem && _drawFinishedEffect._particleSystemPrefab) _particleSystem = _drawFinishedEffect._particleSystemPrefab->Instantiate()->GetBelow<Particles>(true);
    if (_particleSystem) {
        if (const auto place = _drawFinishedEffect.ParticleEffectPosition) _particleSystem->Object().SetWorldPosition(place->WorldPosition());
        _particleSystem->Play();
    }
    SoundManagerGame::PlaySfx(FINAL_SOUND);
    if (_voFinalName) After(VOICE_AFTER, this, [this] { SoundManagerGame::PlaySfx(_voFinalName); }, Clock::Real);
}

}

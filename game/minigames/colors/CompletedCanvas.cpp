#include "CompletedCanvas.h"
#include "SubCanvas.h"
#include "engine/core/Delay.h"
#include "engine/data/Describe.h"
#include "game/presentation/sound/SoundManagerGame.h"

namespace KivoWorld::Playables::CategoryGames::Colors {

using Presentation::SoundManagerGame;

COMPONENT(CompletedCanvas);

static constexpr const char* FINAL_SOUND = "finale";
static constexpr double VOICE_AFTER = 0.8;                  // seconds

void CompletedCanvas::Initialize() {
    _originalSize = Object().scale;
    Hide();
}

void CompletedCanvas::SayHi(const std::vector<Ref<SubCanvas>>& regions, SceneObject& lines) {
    for (const auto& region : regions) {
        const auto copy = World::Get().MakeObject(Object(), region->Object().name).Add<Sprite>();
        copy->art = region->Drawing().art;
        copy->origin = region->Drawing().origin;
        copy->color = region->RightColor();
    }
    if (!regions.empty()) {
        lines.SetParent(Object());
        Object().SetActive(true);
        Object().scale = Vec3(0);
        _tween.Kill();
        _tween = To<Vec3>(Object(), Object().scale, _originalSize, _drawFinishedEffect.Duration).Ease(_drawFinishedEffect.EaseEffect);
    }
    if (!_particleSystem && _drawFinishedEffect._particleSystemPrefab) _particleSystem = _drawFinishedEffect._particleSystemPrefab->Instantiate()->GetBelow<Particles>(true);
    if (_particleSystem) {
        if (const auto place = _drawFinishedEffect.ParticleEffectPosition) _particleSystem->Object().SetWorldPosition(place->WorldPosition());
        _particleSystem->Play();
    }
    SoundManagerGame::PlaySfx(FINAL_SOUND);
    if (_voFinalName) After(VOICE_AFTER, this, [this] { SoundManagerGame::PlaySfx(_voFinalName); }, Clock::Real);
}

}
